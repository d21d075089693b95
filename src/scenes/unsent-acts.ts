import * as v from 'valibot';
import { createListeners } from '@/core/listeners';
import { getTarget } from '@/core/target';
import { services } from '@/services';
import { SCENE_ACTS } from '@/services/constants';
import type { SceneTrack } from '@/services/http/vocabulary/vocab.types';
import type { SceneProgressRecord } from '@/services/http/vocabulary/vocab-scenes.records';
import { createOutbox } from '@/shell/sender/outbox';
import { reviewSender } from '@/shell/sender/review-sender';
import { currentSession } from '@/shell/session-end';

const doneAct = v.object({
  sceneId: v.string(),
  act: v.picklist(SCENE_ACTS),
  score: v.nullable(v.number()),
  at: v.string(),
});
export type DoneAct = v.InferOutput<typeof doneAct>;

const keyOf = ({ sceneId, act, score, at }: DoneAct) => [sceneId, act, score, at].join(' ');
const answers = createListeners<[sceneId: string, record: SceneProgressRecord, stillUnsent: DoneAct[]]>();

// Saving an act twice does no harm, and one that is lost would have to be done again.
const outbox = createOutbox<DoneAct>({
  storageKey: 'unsent.sceneActs',
  schema: doneAct,
  maxBatch: 1,
  async post([done], target) {
    if (!done) return;
    const session = currentSession();
    const record = await services.vocab.sceneProgress(done.sceneId, { act: done.act, score: done.score }, { target });
    if (session !== currentSession() || target !== getTarget()) return;
    const others = unsentActs(done.sceneId).filter((other) => keyOf(other) !== keyOf(done));
    answers.notify(done.sceneId, record, others);
  },
  keyOf,
  subjectOf: ({ sceneId, act }) => `${sceneId} ${act}`,
  tag: 'scene.progress',
});

/** The acts of a scene that are done, but that the gateway may not know of. */
export const unsentActs = (sceneId: string): DoneAct[] => outbox.unsent().filter((done) => done.sceneId === sceneId);

/** Tells a scene's progress as the gateway has it, each time it has taken an act. */
export const onActTaken = answers.subscribe;

/** Never fails: what isn't taken stays on the device. */
export const sendUnsentActs = () => outbox.flush();

export function sendAct(done: DoneAct) {
  outbox.keep([done]);
  void sendUnsentActs();
}

/** Waits only a moment, and never fails. */
export const sendActsFirst = () => outbox.sendFirst();

/** Loads what is to count the acts that have only just been done. */
export const afterSendingActs = <Data>(load: () => Promise<Data>) => sendActsFirst().then(load);

/** A list tells of each scene how many acts are done and how many words are learned: what waits goes first. */
export const loadScenes = (track: SceneTrack) =>
  Promise.all([sendActsFirst(), reviewSender.sendFirst()]).then(() => services.vocab.scenes(track));

export const loadFilms = () => loadScenes('film');
