// The library needs its native half as soon as it is loaded. Tests that record or play bring a device of their own.
module.exports = {
  AudioModule: {},
  PermissionStatus: { UNDETERMINED: 'undetermined' },
  RecordingPresets: { HIGH_QUALITY: {} },
  getRecordingPermissionsAsync: async () => ({ granted: false, status: 'undetermined' }),
  requestRecordingPermissionsAsync: async () => ({ granted: false, status: 'denied' }),
  setAudioModeAsync: async () => {},
};
