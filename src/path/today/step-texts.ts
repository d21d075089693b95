/*
 * Words a step of the day's plan: its title, and a caption made of block kinds or of the reason it
 * was chosen. Reasons arrive as a code with loosely typed params, so each param is checked, and a
 * vaguer sentence is used where a name is missing. Captions can come out empty, and callers have
 * to allow for that.
 */
import type { TFunction } from 'i18next';
import { textOr } from '@/core/i18n/lookup';
import type { PathTodayStep } from '@/services/http/path/path.records';
import type { Reason } from '@/services/http/path/path-shared.records';

/**
 * A title of 7 or null counts as missing, just like ''.
 */
const titleIn = (value: unknown) => (typeof value === 'string' ? value : '');

export function stepTitle({ id, kind, unit, reason }: PathTodayStep, t: TFunction): string {
  // Has to come before the check of the kind: extra practice can carry a unit and would then be
  // titled as a lesson.
  if (id === 'practice') {
    const title = titleIn(reason.params.title);
    return title ? t('todaySession.step.practiceNamed', { title }) : t('todaySession.step.practice');
  }
  if (kind === 'unit' && unit) return t('todaySession.step.unitNamed', { title: unit.title });
  return t(`todaySession.step.${kind}`);
}

/** The day's lesson names the kinds of its blocks, once they are known; every other step says why it was chosen. */
export function stepCaption(step: PathTodayStep, t: TFunction, blockKinds: readonly string[] = []): string {
  if (step.kind !== 'unit' || step.id !== 'unit' || blockKinds.length === 0) return reasonText(step.reason, t);
  // Repeated kinds stay, and kinds without a text are dropped, so ['unknown'] gives '' and not the
  // reason.
  return blockKinds
    .map((kind) => textOr(t, `ui.blockKind.${kind}`, ''))
    .filter(Boolean)
    .join(t('todaySession.sep'));
}

/** Empty for a reason that this version doesn't know. */
export function reasonText({ code, params }: Reason, t: TFunction): string {
  const say = (key: string, values = {}) => textOr(t, `todaySession.reason.${key}`, '', values);
  const title = titleIn(params.title);
  const topic = titleIn(params.topic_title);
  const unit = titleIn(params.unit_title);
  switch (code) {
    case 'due_reviews':
      return say(code, { count: typeof params.count === 'number' ? params.count : 0 });
    case 'continue_unit':
      // A null counts as 0 here: done null with total 5 reads 0/5.
      return say(code, { done: params.done ?? 0, total: params.total ?? 0 });
    case 'continue_topic':
      return topic
        ? say(code, { title: topic, index: params.index ?? 1, count: params.count ?? 1 })
        : say('next_in_path');
    case 'weak_skill':
    case 'practice_recent':
      return title ? say(code, { title }) : say('weak_any');
    case 'practice_fallback':
      return say(params.via === 'unit' ? 'practice_fallback_unit' : 'practice_fallback_library', { title });
    case 'fill_gap':
      // The unit wins when both are named: unit_title 'Tens' with title 'Links' gives "Worth doing
      // before Tens".
      if (unit) return say('fill_gap_unit', { title: unit });
      return title ? say('fill_gap_skill', { title }) : say('next_in_path');
    case 'library_topic':
      return topic ? say(code, { title: topic }) : say('library_level');
    case 'next_in_path':
    case 'goal_match':
    case 'use_new_words':
    case 'library_level':
    case 'wrapup':
      return say(code);
    default:
      return '';
  }
}
