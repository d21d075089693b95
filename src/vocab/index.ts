// What other features may take from here. The linter refuses every other way in.
export { VocabBlock } from './block/vocab-block';
export { noteWatched } from './card/films-cache';
export { WordHeading, WordPicture } from './card/word-parts';
export { Choice, pickedState } from './kit/choice';
export { ListenChip } from './kit/listen-chip';
export { tierName, wordMeaning } from './kit/meanings';
export { overallLevel } from './kit/overall-level';
export { SayFooter } from './kit/say-footer';
export { SayResultView } from './kit/say-result-view';
export { type ScoredSay, type SpokenAnswer, useScoredSay } from './kit/use-scored-say';
export { keepLesson, VocabHeader } from './kit/vocab-header';
export { leaveLesson } from './lesson/lesson-sending';
export { cardsLeft } from './review/load-cards';
