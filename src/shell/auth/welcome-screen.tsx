/*
 * Draws the welcome page: a coloured band with the app's name and a language chip, a headline,
 * feature tiles and a footer with two ways on. The start button picks its route by the account
 * state, while the link leads straight to '/otp'. Band and LanguageChip only pass the press
 * upwards; WelcomeScreen holds the flag that opens the language picker.
 */
import { Image } from 'expo-image';
import { useIsFocused, useRouter } from 'expo-router';
import { StatusBar } from 'expo-status-bar';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import appIcon from '@/assets/icon.png';
import hero from '@/assets/welcome-hero.png';
import { LOCALE_FLAGS, LOCALE_NAMES } from '@/core/i18n/locales';
import { useStored } from '@/core/storage';
import { Pressable } from '@/platform/pressable';
import { Banner, Button, Icon, PageTitle, Screen, Text } from '@/ui';
import type { IconName } from '@/ui/icon';
import { GUIDE_BAR_ROOM, SCREEN_SIDE } from '@/ui/layout/screen';
import { COLUMN_MAX } from '@/ui/layout/window-class';
import { radii, touch, usePalette } from '@/ui/theme';
import { useGuide } from '@/voice/guide/use-guide';
import { LangFlag } from '../languages/lang-flag';
import { useCurrentLocale } from '../languages/language-names';
import { LanguagePicker } from '../languages/language-picker';
import { reopenStep } from '../onboarding/steps';
import { awaitsSignIn } from '../session-end';
import { accountState } from './account-state';

/**
 * Each id serves as the React key and as the end of the text key, so 'chat' shows
 * 'welcome.feature.chat'. A new tile needs its id in the union and a text under that key.
 */
const FEATURES: readonly { id: 'chat' | 'pronounce' | 'path'; icon: IconName }[] = [
  { id: 'chat', icon: 'chat' },
  { id: 'pronounce', icon: 'wave' },
  { id: 'path', icon: 'route' },
];

/**
 * Upper limit for the hero's width. A third of the window's height takes over below 870: a height
 * of 780 gives a width of 260, and with the aspect ratio of 1.14 a picture about 228 high.
 */
const HERO_WIDTH = 290;

export function WelcomeScreen() {
  const { t } = useTranslation();
  useGuide('welcome');
  const router = useRouter();
  // The palette's name also sets the status bar, whose style names the colour of its own text and
  // icons: dark ones in the dark palette, light ones otherwise, as they lie over the band.
  const { colors, name } = usePalette();
  // The status bar belongs to the whole app, and a navigator can keep this page mounted under the
  // next one. Rendering it only while focused leaves the bar to the page on top.
  const isFocused = useIsFocused();
  const [isPicking, setPicking] = useState(false);
  const isExpired = useStored(awaitsSignIn);
  // Both footer controls can end here. The start button asks accountState() when it is pressed,
  // not when the page renders, so it acts on the state of that moment.
  const signIn = () => router.navigate('/otp');
  // A learner who went back from the first step is signed in: going on takes no other code.
  const start = () => (accountState() === 'onboarding' ? router.navigate(reopenStep()) : signIn());
  // The page's own top inset and gap are turned off so that the band's colour reaches the upper
  // edge; Band adds the inset as padding instead. Changing one of the two without the other
  // doubles the space or puts words under the status bar.
  return (
    <Screen
      backgroundColor={colors.surface}
      safeTop={false}
      topGap={0}
      footer={
        <>
          {isExpired && <Banner title={t('auth.ranOut.title')} message={t('auth.ranOut.body')} />}
          <Button label={t('welcome.start')} onPress={start} />
          <Pressable accessibilityRole="link" onPress={signIn} style={styles.link}>
            <Text weight="semibold" tone="primary">
              {t('welcome.haveAccount')}
            </Text>
          </Pressable>
        </>
      }
    >
      {isFocused && <StatusBar style={name === 'dark' ? 'dark' : 'light'} />}
      <Band onPickLanguage={() => setPicking(true)} />
      <PageTitle title={t('welcome.headline')} sub={t('welcome.sub')} gap={8} />
      <View style={styles.features}>
        {FEATURES.map(({ id, icon }) => (
          <View key={id} style={styles.feature}>
            <View style={[styles.tile, { backgroundColor: colors.primarySoft }]}>
              <Icon name={icon} color={colors.primary} />
            </View>
            <Text variant="caption" style={styles.centred}>
              {t(`welcome.feature.${id}`)}
            </Text>
          </View>
        ))}
      </View>
      <LanguagePicker visible={isPicking} onClose={() => setPicking(false)} />
    </Screen>
  );
}

/**
 * Reads the window's size through a hook, so turning the phone or resizing the window lays the
 * band out again.
 */
function Band({ onPickLanguage }: { onPickLanguage: () => void }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const { top } = useSafeAreaInsets();
  const { width, height } = useWindowDimensions();
  // From edge to edge, though the page is a column; and no higher than leaves room for the words on a short phone.
  const side = Math.max(SCREEN_SIDE, (width - COLUMN_MAX) / 2);
  // The negative margin widens the band past the column, and the equal padding brings its content
  // back in line. If the column were at most 600 wide, a window of 1000 would give a side of 200;
  // in a narrow window SCREEN_SIDE is the lower limit.
  const edges = { marginHorizontal: -side, paddingHorizontal: side, paddingTop: top + GUIDE_BAR_ROOM };
  return (
    <View style={[styles.band, edges, { backgroundColor: colors.primary }]}>
      <View style={styles.bandRow}>
        <View style={styles.brand}>
          <Image aria-hidden source={appIcon} style={[styles.appIcon, { borderColor: colors.primaryHalo }]} />
          <Text variant="lead" weight="bold" tone="onPrimary" numberOfLines={1}>
            {t('common.appName')}
          </Text>
        </View>
        <LanguageChip onPress={onPickLanguage} />
      </View>
      <Image
        source={hero}
        contentFit="contain"
        accessible={false}
        aria-hidden
        style={[styles.hero, { maxWidth: Math.min(HERO_WIDTH, height / 3) }]}
      />
    </View>
  );
}

/**
 * Shows the current locale's flag and name. The spoken label carries the same name inside a
 * sentence, and the hint tells what a press does.
 */
function LanguageChip({ onPress }: { onPress: () => void }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const locale = useCurrentLocale();
  const language = LOCALE_NAMES[locale];
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t('language.current', { language })}
      accessibilityHint={t('language.hint')}
      onPress={onPress}
      style={styles.chip}
    >
      <LangFlag flag={LOCALE_FLAGS[locale]} width={26} round />
      <Text variant="small" weight="semibold" tone="onPrimary">
        {language}
      </Text>
      <Icon name="chevronRight" size={16} color={colors.onPrimary} />
    </Pressable>
  );
}

/**
 * The chip's radius is half its minimum height, which makes its ends round. The bandRow style
 * wraps, so a long language name can move the chip below the brand.
 */
const styles = StyleSheet.create({
  band: {
    paddingBottom: 20,
    gap: 12,
    borderBottomLeftRadius: 36,
    borderBottomRightRadius: 36,
  },
  bandRow: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  brand: { flexGrow: 1, flexDirection: 'row', alignItems: 'center', gap: 10 },
  appIcon: { width: 40, height: 40, borderRadius: radii.md, borderWidth: 1 },
  chip: {
    minHeight: touch.min,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 10,
    borderRadius: touch.min / 2,
    backgroundColor: 'rgba(128,128,160,0.28)',
  },
  hero: { width: '100%', aspectRatio: 1.14, alignSelf: 'center' },

  features: { flexDirection: 'row', gap: 12 },
  feature: { flex: 1, alignItems: 'center', gap: 8 },
  tile: { width: 48, height: 48, borderRadius: radii.lg, alignItems: 'center', justifyContent: 'center' },
  centred: { textAlign: 'center' },
  link: { minHeight: touch.min, alignItems: 'center', justifyContent: 'center' },
});
