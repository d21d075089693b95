// What other features may take from here. The linter refuses every other way in.
export { Cover } from './cover';
export { FilmList } from './films/film-list';
export { TodayFilmCard } from './films/today-film-card';
export { UnitFilmsSection } from './films/unit-films-section';
export { useFilms } from './films/use-films';
export { type UnitFilms, useUnitFilms } from './films/use-unit-films';
export { loadFilms, sendActsFirst } from './unsent-acts';
