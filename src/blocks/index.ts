// What a host of blocks takes from here. A kind takes from `@/block-kit`.
export { GrammarBlock } from './kinds/grammar/grammar-block';
export { linkFeatureOf } from './kinds/link/features';
export { createAttempt, sentAnswers } from './runner/attempt';
export { BlockBody } from './runner/block-body';
export { DraftOf } from './runner/draft-of';
export { TopRow } from './runner/top-row';
export { useWayOut } from './runner/use-way-out';
export { mergeProgress, nextBlock, recordBlockResult, useSessionProgress } from './session-progress';
