/*
 * Takes the phone's model name and system version once, when the module loads; either may be null.
 */
import { modelName, osVersion } from 'expo-device';
import type { DeviceInfo } from './device-info.types';

export const deviceInfo: DeviceInfo = { model: modelName, osVersion };
