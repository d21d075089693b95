/*
 * Loads the intonation of one assessed take and checks it against its schema.
 */
import { ServiceError } from '../../errors';
import { apiPath } from '../transport/api-path';
import type { HttpContext } from '../transport/client.types';
import { type ProsodyView, prosodyResponse } from './prosody.records';

export type ProsodyService = { get: (assessmentId: string | undefined) => Promise<ProsodyView> };

export function createHttpProsody({ api }: HttpContext): ProsodyService {
  return {
    get: async (assessmentId) => {
      // Catches an empty id as well as undefined. The method is async, so callers get a rejected
      // promise and not a throw.
      if (!assessmentId) throw new ServiceError('validation_error', 'prosody needs an assessment id');
      return api.get(apiPath`/v1/lab/assessments/${assessmentId}/prosody`, prosodyResponse);
    },
  };
}
