/*
 * Sends a recorded take for grading, against either a sentence known by its id or a text passed
 * in. Both calls go through one helper, which builds the form, posts it and has assessResponse
 * read the answer.
 */
import * as v from 'valibot';
import type { Take } from '@/sound/device.types';
import type { FormFields, HttpContext } from '../transport/client.types';
import type { LabAssessment } from './pronunciation-result.records';
import { pronunciation } from './pronunciation-result.records';

export type LabService = {
  assess: (sentenceId: string, take: Take) => Promise<LabAssessment>;
  /** Grades a sentence that the learner wrote. */
  assessFree: (text: string, take: Take) => Promise<LabAssessment>;
};

/**
 * The wire nests the grading under pronounce; this lifts its members to the top level beside the
 * id.
 */
const assessResponse = v.pipe(
  v.object({ assessment_id: v.string(), pronounce: pronunciation }),
  v.transform((answer): LabAssessment => ({ ...answer.pronounce, assessmentId: answer.assessment_id })),
);

export function createHttpLab({ api, form }: HttpContext): LabService {
  // The form is awaited first, so if building it fails, nothing is posted and the caller's promise
  // rejects.
  const grade = async (path: string, fields: FormFields, take: Take) =>
    api.postForm(path, await form(fields, take), assessResponse);
  return {
    assess: (sentenceId, take) => grade('/v1/lab/assessments', { sentence_id: sentenceId }, take),
    assessFree: (text, take) => grade('/v1/lab/free-sentence', { text }, take),
  };
}
