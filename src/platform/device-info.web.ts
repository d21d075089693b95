import type { DeviceInfo } from './device-info.types';

/** A browser tells of itself in a header of its own. */
export const deviceInfo: DeviceInfo = { model: null, osVersion: null };
