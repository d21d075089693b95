/**
 * Whether recording is allowed, or 'undetermined' while that isn't settled.
 */
export type MicrophonePermission = 'granted' | 'denied' | 'undetermined';
