// What a kind of block needs, in whichever feature it lives. Nothing in this folder imports a kind.
export type { BlockKindProps } from './contract';
export { useBlockDraft } from './draft-context';
export { EndInView } from './end-in-view';
export { blockErrorText, loadErrorText } from './error-text';
export { NextView } from './next-view';
export { ResultBox } from './result-box';
export { useSubmit } from './use-submit';
