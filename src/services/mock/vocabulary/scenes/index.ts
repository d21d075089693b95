/*
 * Serves the scenes and remembers how far the learner has come in each. Lists and lessons are
 * constants from the neighbouring modules. Each answer is a copy of them with the current progress
 * put in, and with the glosses removed unless the language is Vietnamese. `sceneProgress` is the
 * one writer of the records, and the other operations read them, so finishing an act shows at once
 * in the lists, the scene, the film's words and the overview of native scenes.
 */
import { i18n } from '@/core/i18n';
import { SCENE_ACTS } from '../../../constants';
import { ServiceError } from '../../../errors';
import type { VocabService } from '../../../http/vocabulary/vocab';
import type { SayPart } from '../../../http/vocabulary/vocab.types';
import type {
  SceneLine,
  SceneListItem,
  SceneProgressRecord,
  WordAppearance,
} from '../../../http/vocabulary/vocab-scenes.records';
import { delay, type Latency } from '../../delay';
import { meaningOf, withTexts } from '../data/meanings';
import { SCENE_DETAIL, SCENE_SUMMARY } from './cafe';
import { NO_SCENE_PROGRESS } from './pieces';
import { FILM_DETAIL, FILM_SUMMARY } from './train';
import { WEEKEND_DETAIL } from './weekend';
import { NATIVE_OVERVIEW, NATIVE_SCENES, WIFI_DETAIL } from './wifi';

type SceneOperations = Pick<VocabService, 'scenes' | 'scene' | 'sceneProgress' | 'filmsForWords' | 'native'>;
/**
 * The part of the progress that is stored. The number of acts done, the total and the next act are
 * derived in `progressOf`, so they can't drift from the acts.
 */
type SceneRecord = Pick<SceneProgressRecord, 'acts' | 'wordIndex' | 'finished'>;

/**
 * A track without an entry here, such as the default 'video', lists the café scene alone.
 */
const TRACKS: Record<string, readonly SceneListItem[]> = { native: NATIVE_SCENES, film: [FILM_SUMMARY] };

const DETAILS = [SCENE_DETAIL, FILM_DETAIL, WIFI_DETAIL, WEEKEND_DETAIL];

/**
 * An unknown id still opens a scene: the wifi scene if it starts with 'n_', otherwise the café.
 * Callers therefore never get undefined.
 */
const detailOf = (id: string) =>
  DETAILS.find((detail) => detail.id === id) ?? (id.startsWith('n_') ? WIFI_DETAIL : SCENE_DETAIL);

/** The translations are Vietnamese: whoever uses the app in English gets none. */
const withGlosses = <Part extends { lines: SceneLine[] }>(part: Part): Part =>
  i18n.language === 'vi' ? part : { ...part, lines: part.lines.map((line) => ({ ...line, gloss: null })) };

/** What the learner is to say in a scene, by the id under which it is graded: the role, the turn, or one of its words. */
export function textInScene(wordId: string, part: SayPart): string | undefined {
  // 'scene:night_train:role' gives the scene 'night_train' and the act 'role'. Without a match the
  // empty array leaves both undefined, and the id is treated as that of a word.
  const [, sceneId, act] = /^scene:(.+):(role|turn)$/.exec(wordId) ?? [];
  if (sceneId) return detailOf(sceneId)[act === 'role' ? 'role' : 'turn'].say;
  // A plain word id is looked up only when a word is to be said. For another part the list is
  // empty and the result is undefined.
  const words = part === 'word' ? DETAILS.flatMap((detail) => detail.words) : [];
  return words.find(({ id }) => id === wordId)?.text;
}

/**
 * Finds the first shot of the film with a line that contains the word, then that line. Case is
 * ignored, so 'nice to meet you' finds "Nice to meet you, Sam." in shot 06. If no line has it, the
 * fields of the shot and the line are null.
 */
function appearanceOf(word: string, watched: boolean): WordAppearance {
  const holdsWord = ({ text }: { text: string }) => text.toLowerCase().includes(word.toLowerCase());
  const shot = FILM_DETAIL.shots.find(({ lines }) => lines.some(holdsWord));
  const line = shot?.lines.find(holdsWord);
  return {
    scene: FILM_DETAIL.id,
    title: FILM_DETAIL.title,
    shot: shot?.id ?? null,
    speaker: line?.speaker ?? null,
    text: line?.text ?? null,
    imageUrl: shot?.imageUrl ?? null,
    watched,
  };
}

/** Scenes of each kind: a clip, a comic, and voices alone. Each has all five acts. */
export function createMockScenes({ latencyMs = 250 }: Latency = {}): SceneOperations {
  // Keyed by the id that the caller used, not by the scene it resolved to. Progress under 'a' is
  // thus separate from that of 'mock_scene', although both open the café.
  const records = new Map<string, SceneRecord>();

  function progressOf(id: string): SceneProgressRecord {
    const record = records.get(id);
    // A scene without a record reports a total of 0. The first write, even of a word index alone,
    // brings the real total.
    if (!record) return NO_SCENE_PROGRESS;
    // The order of SCENE_ACTS decides what comes next: it is the first act still missing, even if
    // later ones are done. With 'listen' alone done, `done` is 1 and `next` is 'words'.
    const open = SCENE_ACTS.filter((act) => !record.acts[act]);
    return { ...record, done: SCENE_ACTS.length - open.length, total: SCENE_ACTS.length, next: open[0] ?? null };
  }

  return {
    async scenes(track = 'video') {
      await delay(latencyMs);
      return (TRACKS[track] ?? [SCENE_SUMMARY]).map((item) => ({ ...item, progress: progressOf(item.id) }));
    },
    async scene(id) {
      await delay(latencyMs);
      const detail = detailOf(id);
      // The tables name the concept.
      const cloze = detail.cloze.map((gap) => ({
        ...withGlosses(gap),
        meaning: gap.meaning && meaningOf(gap.meaning),
      }));
      // The shared detail is spread into a new object and its translated parts are replaced there,
      // so a change of language takes effect at the next call.
      return {
        ...detail,
        words: detail.words.map(withTexts),
        shots: detail.shots.map(withGlosses),
        cloze,
        role: withGlosses(detail.role),
        progress: progressOf(id),
      };
    },
    async sceneProgress(id, { act, score, wordIndex }) {
      await delay(latencyMs);
      // Checks at run time what the type can't guarantee, and does so before anything is stored,
      // so a refused act leaves the progress as it was.
      if (act && !SCENE_ACTS.includes(act)) throw new ServiceError('validation_error', 'mock: act not in scene');
      const before = progressOf(id);
      // The copy matters: for a new scene `before.acts` belongs to the shared NO_SCENE_PROGRESS,
      // and writing to it would mark the act as done in all untouched scenes.
      const acts = { ...before.acts };
      // The latest score counts, not the best, and a missing one keeps the earlier: 0.4, then 0.2,
      // then null leaves 0.2.
      if (act) acts[act] = { at: new Date().toISOString(), score: score ?? acts[act]?.score ?? null };
      // An act counts once it has an entry, even if its score is null.
      const finished = SCENE_ACTS.every((each) => acts[each]);
      records.set(id, { acts, wordIndex: wordIndex ?? before.wordIndex, finished });
      return progressOf(id);
    },
    async filmsForWords(ids) {
      await delay(latencyMs);
      const { id, title, intro, coverUrl, newWords } = FILM_DETAIL;
      // Filtering the film's own words keeps the film's order and yields each word once, whatever
      // the order or repeats in `ids`.
      const matched = newWords.filter((word) => ids.includes(word.id));
      if (matched.length === 0) return { films: [], words: {} };
      const progress = progressOf(id);
      // Having done the act 'listen' counts as having watched the film, whatever its score.
      const watched = progress.acts.listen !== undefined;
      return {
        films: [{ id, title, intro, coverUrl, words: matched.map((word) => word.id), progress }],
        words: Object.fromEntries(matched.map((word) => [word.id, [appearanceOf(word.text, watched)]])),
      };
    },
    async native() {
      await delay(latencyMs);
      // Goes by the ids of the listed scenes, so progress stored under an unknown 'n_' id isn't
      // counted.
      const done = NATIVE_SCENES.filter(({ id }) => records.get(id)?.finished).length;
      return { ...NATIVE_OVERVIEW, scenes: { ...NATIVE_OVERVIEW.scenes, done } };
    },
  };
}
