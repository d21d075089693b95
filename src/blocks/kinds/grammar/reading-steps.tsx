/*
 * Shows the two steps that are only read: example sentences with the studied part highlighted,
 * then the explanation with an optional note in a banner. Neither keeps state or reports anything,
 * and the button that leads on belongs to the lesson.
 */
import { useTranslation } from 'react-i18next';
import { getTarget } from '@/core/target';
import type { GrammarPoint } from '@/services/http/path/grammar.records';
import { Banner, Card, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { markParts } from './mark-parts';

export function SeeStep({ examples }: Pick<GrammarPoint, 'examples'>) {
  const { t } = useTranslation();
  return (
    <>
      <Text variant="small" tone="muted">
        {t('grammar.seeIntro')}
      </Text>
      {examples.map((example) => (
        <Example key={`${example.text}/${example.mark}`} {...example} />
      ))}
    </>
  );
}

/**
 * With "She goes home" and the mark "goes" the parts are "She ", "goes" and " home". At most one
 * part is marked, so one fixed key is enough. A mark that isn't in the text leaves the sentence
 * plain.
 */
function Example({ text, mark }: GrammarPoint['examples'][number]) {
  const { colors } = usePalette();
  return (
    <Card>
      <Text variant="lead" weight="regular" language={getTarget()}>
        {markParts(text, mark).map((part) =>
          part.marked ? (
            <Text
              key="mark"
              variant="lead"
              weight="bold"
              tone="primary"
              style={{ backgroundColor: colors.primarySoft }}
            >
              {part.text}
            </Text>
          ) : (
            part.text
          ),
        )}
      </Text>
    </Card>
  );
}

/**
 * An empty note counts as none, so no banner with a bare title appears.
 */
export function ExplainStep({ explain, l1Note }: Pick<GrammarPoint, 'explain' | 'l1Note'>) {
  const { t } = useTranslation();
  return (
    <>
      <Card>
        <Text>{explain}</Text>
      </Card>
      {l1Note ? <Banner title={t('grammar.l1Title')} message={l1Note} /> : null}
    </>
  );
}
