/*
 * Lists the pronunciation lessons as link rows, followed by a fixed row for the learner's own
 * sentence. Which lessons show depends on the content store: two need nothing from it, the others
 * wait for tones or for the prosody feature.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useContent } from '@/shell/content/content-store';
import { IconTile } from '@/ui';
import { LinkRow } from '../links';
import { SectionTitle } from '../section-title';

export function PracticeLessons() {
  const { t } = useTranslation();
  const content = useContent();
  // While content is loading or has failed this is undefined, and the optional chains below turn
  // that into hidden rows, not a crash.
  const bundle = content.status === 'ready' ? content.data : undefined;
  const hasProsody = bundle?.pack?.features?.includes('prosody') === true;
  // Array order is screen order. Two entries share the href '/lab/prosody', so the key, not the
  // href, must identify a row; it also picks the texts.
  const lessons = [
    { key: 'tones', href: '/lab/tones', isShown: Boolean(bundle?.tones?.items.length) },
    { key: 'sentences', href: '/lab/record', isShown: true },
    { key: 'pairs', href: '/lab/minimal-pairs', isShown: true },
    { key: 'stress', href: '/lab/prosody', isShown: hasProsody },
    { key: 'prosody', href: '/lab/prosody', isShown: hasProsody },
  ] as const;

  return (
    <View style={styles.list}>
      <SectionTitle>{t('practice.chooseTitle')}</SectionTitle>
      {lessons
        .filter(({ isShown }) => isShown)
        .map(({ key, href }) => (
          <LinkRow
            key={key}
            href={href}
            title={t(`practice.lessons.${key}.title`)}
            caption={t(`practice.lessons.${key}.sub`)}
          />
        ))}
      <LinkRow
        href="/lab/own-sentence"
        leading={<IconTile icon="mic" round />}
        title={t('ownSentence.cardTitle')}
        caption={t('ownSentence.cardNote')}
      />
    </View>
  );
}

const styles = StyleSheet.create({ list: { gap: 8 } });
