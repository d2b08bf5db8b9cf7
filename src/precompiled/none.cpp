// The compiler needs a file that the precompiled headers belong to.
