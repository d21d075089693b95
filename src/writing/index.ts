// What other features may take from here. The linter refuses every other way in.
export { HandwriteBlock } from './handwrite/handwrite-block';
export { SimKeyboard, TONE_DIGITS } from './keyboard/sim-keyboard';
export { useIme } from './keyboard/use-ime';
export type { PadState } from './pad/pad-state';
export { WritingPad, type WritingPadHandle } from './pad/writing-pad';
export { TypingBlock } from './typing/typing-block';
