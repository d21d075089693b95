/*
 * Joins the platform's permission check and request into one `MicService`.
 */
import { microphonePermission, requestMicrophone } from '@/platform/audio/microphone';
import type { MicService } from '../device.types';

export const deviceMic: MicService = { status: microphonePermission, request: requestMicrophone };
