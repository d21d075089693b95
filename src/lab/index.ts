// What other features may take from here. The linter refuses every other way in.
export { practiseLink } from './word/word-link';
