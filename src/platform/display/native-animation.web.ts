/** A browser has no native driver and warns when it is asked for one. */
export const USE_NATIVE_DRIVER = false;
