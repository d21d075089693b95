// What a host of blocks takes from here. A kind takes from `@/block-kit`.
export { GrammarBlock } from './kinds/grammar/grammar-block';
export { linkFeatureOf } from './kinds/link/features';
export { createAttempt, sentAnswers } from './runner/attempt';
export { BlockBody } from './runner/block-body';
export { DraftOf } from './runner/draft-of';
export { Resumable } from './runner/resumable';
export { TopRow } from './runner/top-row';
export { mergeProgress, nextBlock, recordBlockResult, useSessionProgress } from './session-progress';
