// What a host of blocks may take from here; a kind takes from `@/blocks/kit`. The linter refuses every other way in.

export { loadErrorText } from '@/block-kit/error-text';
export { GrammarBlock } from './kinds/grammar/grammar-block';
export { linkFeatureOf } from './kinds/link/features';
export { createAttempt, sentAnswers } from './runner/attempt';
export { BlockBody } from './runner/block-body';
export { DraftOf } from './runner/draft-of';
export { TopRow } from './runner/top-row';
export { useWayOut } from './runner/use-way-out';
export { mergeProgress, nextBlock, recordBlockResult, useSessionProgress } from './session-progress';
