// What a host of blocks may take from here; a kind takes from `@/blocks/kit`. The linter refuses every other way in.
export { componentOf } from './kind-table';
export { GrammarBlock } from './kinds/grammar/grammar-block';
export { linkFeatureOf } from './kinds/link/features';
export { mergeProgress, nextBlock, useSessionProgress } from './session-progress';
