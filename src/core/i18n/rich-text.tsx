import type { ParseKeys, TFunction } from 'i18next';
import { Fragment, type ReactElement } from 'react';
import { useTranslation } from 'react-i18next';
import { fill, type Values } from './fill';
import { lookUp } from './lookup';

type TextRun = { text: string; isBold: boolean };

/** A text cut at its `<b>` marks. Values go in afterwards, so that a learner's own "<b>" stays text. */
function textRuns(t: TFunction, key: ParseKeys, values: Values): TextRun[] {
  return lookUp(t, key, { ...values, keepMarks: true })
    .split(/<b>(.*?)<\/b>/)
    .map((run, index) => ({ text: fill(run, values), isBold: index % 2 === 1 }))
    .filter((run) => run.text !== '');
}

type RichTextProps = {
  textKey: ParseKeys;
  values?: Values;
  /** Draws an emphasised run. */
  bold: (text: string) => ReactElement;
};

export function RichText({ textKey, values = {}, bold }: RichTextProps) {
  const { t } = useTranslation();
  return textRuns(t, textKey, values).map((run, index) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: the runs of one text never change places.
    <Fragment key={index}>{run.isBold ? bold(run.text) : run.text}</Fragment>
  ));
}
