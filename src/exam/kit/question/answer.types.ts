/** What each form of input takes. `label` names the question for a screen reader. */
export type AnswerProps = { label: string; value: string; onChange: (answer: string) => void };
