import { type GrammarExercise, reorderTokens } from '@/services/http/path/path-shared.records';

/** What there is to put in order. The pieces stand in the prompt; a prompt that holds none leaves it to the options. */
export function piecesOf({ prompt, options }: GrammarExercise): string[] {
  const pieces = reorderTokens(prompt);
  return pieces.length < 2 && options.length > 0 ? options : pieces;
}
