import type { SceneListItem, SceneProgressRecord } from '@/services/http/vocabulary/vocab-scenes.records';

export type FilmStatus = 'done' | 'started' | 'new';
export type FilmSuggestion = { film: SceneListItem; reason: 'continue' | 'known' | 'new' };

export function filmStatus({ finished, done }: SceneProgressRecord): FilmStatus {
  if (finished) return 'done';
  return done > 0 ? 'started' : 'new';
}

/** The film that measures most; of equal ones the first. */
const greatest = (films: readonly SceneListItem[], measure: (film: SceneListItem) => number) =>
  films.reduce<SceneListItem | null>((best, film) => (!best || measure(film) > measure(best) ? film : best), null);

const lastActivity = ({ progress }: SceneListItem) =>
  Math.max(0, ...Object.values(progress.acts).map((act) => Date.parse(act?.at ?? '') || 0));

/** Of the films begun and not finished, the one that the learner worked on last. */
export const inProgressFilm = (films: readonly SceneListItem[]) =>
  greatest(
    films.filter(({ progress }) => filmStatus(progress) === 'started'),
    lastActivity,
  );

export function suggestFilm(films: readonly SceneListItem[]): FilmSuggestion | null {
  const begun = inProgressFilm(films);
  if (begun) return { film: begun, reason: 'continue' };
  const film = greatest(
    films.filter(({ progress }) => !progress.finished),
    ({ learned }) => Math.max(0, learned),
  );
  return film && { film, reason: film.learned > 0 ? 'known' : 'new' };
}

/** The list in rows of equal length, the last one filled up with null. */
export function rowsOf<Item>(items: readonly Item[], columns: number): (Item | null)[][] {
  const length = Math.max(1, Math.floor(columns) || 1);
  return Array.from({ length: Math.ceil(items.length / length) }, (_, row) =>
    Array.from({ length }, (_, column) => items[row * length + column] ?? null),
  );
}
