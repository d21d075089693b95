// What other features may take from here. The linter refuses every other way in.
export { ExerciseView } from './exercises/exercise-view';
export { QuestionView } from './exercises/question-view';
