import { useFocusEffect } from 'expo-router';
import { useCallback, useSyncExternalStore } from 'react';
import { createListeners } from '@/core/listeners';
import { services } from '@/services';
import { hasCode } from '@/services/errors';
import { DEFAULT_EXAM_PROFILE, type ExamProfile } from '@/services/http/exam/exam.records';
import { createUnderWay } from '@/shell/under-way';

let current = DEFAULT_EXAM_PROFILE;
let currentExam: string | null = null;
const { subscribe, notify } = createListeners();

/** The last profile that came for each exam: a failed reload must not turn its levels into bands. */
const loaded = new Map<string, ExamProfile>();
const requests = createUnderWay<ExamProfile>();

const activeProfile = () => current;

function setActiveProfile(profile: ExamProfile, exam = currentExam) {
  current = profile;
  currentExam = exam;
  notify();
}

export const useActiveProfile = () => useSyncExternalStore(subscribe, activeProfile, activeProfile);

async function askForProfile(exam: string): Promise<ExamProfile> {
  try {
    const profile = await services.exam.profile(exam);
    loaded.set(exam, profile);
    if (exam === currentExam) setActiveProfile(profile);
    return profile;
  } catch (error) {
    const earlier = loaded.get(exam);
    if (earlier) return earlier;
    throw error;
  }
}

const loadExamProfile = (exam: string) => requests.join(exam, () => askForProfile(exam));

/** Whether the exam takes a section with a task left blank. Undefined while its profile hasn't come. */
export const allowsBlank = (exam: string) => loaded.get(exam)?.writing.allowBlank;

/** What a learner with this real score may declare; null where the exam has no profile, or nothing that fits. */
export async function declaredBandOf(exam: string, score: number) {
  const profile = await loadExamProfile(exam).catch((error: unknown) => {
    if (hasCode(error, 'not_found')) return null;
    throw error;
  });
  // "8_plus" begins at 8, and "below_2" anywhere.
  return profile?.declaredBands.filter((band) => !(Number.parseFloat(String(band)) > score)).at(-1) ?? null;
}

/**
 * The scale on which a screen's bands are written. Most load it as an extra, so that a level doesn't read as a band for a
 * moment. Where the learner chooses among its bands nothing else will do; it fails only while it has never come.
 */
export const loadScale = async (exam: string) => loaded.get(exam) ?? loadExamProfile(exam);

/** Makes this exam's profile the active one whenever the screen has focus; the default one stands in until it comes. */
export function useExamProfile(exam: string | undefined): ExamProfile {
  useFocusEffect(
    useCallback(() => {
      if (!exam) return;
      if (exam !== currentExam) setActiveProfile(loaded.get(exam) ?? DEFAULT_EXAM_PROFILE, exam);
      loadExamProfile(exam).catch(() => undefined);
    }, [exam]),
  );
  return useActiveProfile();
}

/** Picks the `_level` and `_score` variants of a text; bands are what the plain texts speak of. */
export const scaleContext = (unit: string | undefined) => (unit && unit !== 'band' ? unit : undefined);

export const levelOfVariant = (profile: ExamProfile, variant: string) =>
  profile.variants.find(({ id }) => id === variant)?.level ?? null;
