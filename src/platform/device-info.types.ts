/**
 * Null stands for what a platform doesn't tell; a browser tells neither.
 */
export type DeviceInfo = { model: string | null; osVersion: string | null };
