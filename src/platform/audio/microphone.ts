/*
 * Looks up the permission to record or requests it, and reduces either answer of the library to
 * one of three words.
 */
import { getRecordingPermissionsAsync, PermissionStatus, requestRecordingPermissionsAsync } from 'expo-audio';
import type { MicrophonePermission } from './microphone.types';

type Answer = Awaited<ReturnType<typeof getRecordingPermissionsAsync>>;

/**
 * `granted` outweighs the status; without it, whatever isn't undetermined counts as denied.
 */
function readAnswer({ granted, status }: Answer): MicrophonePermission {
  if (granted) return 'granted';
  return status === PermissionStatus.UNDETERMINED ? 'undetermined' : 'denied';
}

export const microphonePermission = async () => readAnswer(await getRecordingPermissionsAsync());

/** Lets the system ask the learner, when it may. */
export const requestMicrophone = async () => readAnswer(await requestRecordingPermissionsAsync());
