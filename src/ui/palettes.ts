/*
 * Holds the colour tables of the light and the dark look and joins them into two palettes of one
 * shape, which views read by role instead of by hex value. Each dark table is typed by its light
 * twin or, for the levels, by a shared record, so a key added on one side doesn't compile until
 * the other side has it. The radii, the touch size and the fonts stand outside the palettes and
 * are the same in both looks.
 */
import { fontStack } from '@/platform/text/font-stack';
import type { PronunciationLevel } from '@/services/constants';

/**
 * The keys of this table define PaletteColors. Its values widen to plain strings, which is what
 * lets the dark table put other colours under the same keys.
 */
export const colors = {
  canvas: '#F5F6FA',
  scrim: 'rgba(20,23,43,0.55)',
  surface: '#FFFFFF',
  ink: '#14172B',
  inkSoft: '#3A3F5C',
  muted: '#5B6078',
  faint: '#9AA0B8',
  line: '#E3E5EE',
  lineStrong: '#D5D8E6',
  lineSoft: '#EEF0F6',
  track: '#E3E5EE',
  chip: '#F0F1F7',
  waveIdle: '#C4C8DA',
  primary: '#3B3FE8',
  primaryInk: '#2A2EB8',
  primarySoft: '#E8E9FD',
  primaryHalo: '#CDD0FA',
  primaryBar: '#B9BCF7',
  onPrimary: '#FFFFFF',
  record: '#D9422A',
  onDark: '#FFFFFF',
  onDarkSoft: '#E4E6F2',
  onDarkMuted: '#B4B8CE',
  ok: '#0B6B49',
  okBg: '#E2F5EC',
  okBar: '#0F8A5F',
  warn: '#7A4F00',
  warnBg: '#FFF1D6',
  danger: '#B3261E',
  dangerBg: '#FDE7E5',
};
export type PaletteColors = typeof colors;

/**
 * Some roles turn around here: `primary` becomes a pale blue, so `onPrimary`, which lies on it,
 * goes from white to near black. Change such a pair together.
 */
export const darkColors: PaletteColors = {
  canvas: '#0E1024',
  scrim: 'rgba(0,0,0,0.6)',
  surface: '#181B36',
  ink: '#F1F2FB',
  inkSoft: '#D6D9EE',
  muted: '#9EA3C4',
  faint: '#6F7498',
  line: '#272B4E',
  lineStrong: '#363B66',
  lineSoft: '#20244A',
  track: '#2A2E52',
  chip: '#20244A',
  waveIdle: '#4A4F7A',
  primary: '#8B8FFF',
  primaryInk: '#C9CBFF',
  primarySoft: '#262A58',
  primaryHalo: '#3A3F7A',
  primaryBar: '#5257B8',
  onPrimary: '#0E1024',
  record: '#FF7A66',
  onDark: '#FFFFFF',
  onDarkSoft: '#E4E6F2',
  onDarkMuted: '#B4B8CE',
  ok: '#7FE0A8',
  okBg: '#173B2A',
  okBar: '#4FC98A',
  warn: '#F5C55A',
  warnBg: '#3F3414',
  danger: '#FF9A85',
  dangerBg: '#46231F',
};

/**
 * `fg` is drawn on `bg`, so the two belong together. `solid` is no skill of the path but the look
 * of something finished, as on the mark of a done block.
 */
export const skillColors = {
  listening: { fg: '#00696F', bg: '#CFEDEE' },
  speaking: { fg: '#B93A22', bg: '#FBDDD5' },
  reading: { fg: '#8A5E00', bg: '#FAE9B8' },
  writing: { fg: '#6B35B0', bg: '#E8DCF9' },
  solid: { fg: '#17693F', bg: '#D5EFE0' },
};
export type SkillColors = typeof skillColors;

export const darkSkillColors: SkillColors = {
  listening: { fg: '#5EDAD8', bg: '#143A40' },
  speaking: { fg: '#FF9A85', bg: '#46231F' },
  reading: { fg: '#F5C55A', bg: '#3F3414' },
  writing: { fg: '#C9A2FF', bg: '#33245A' },
  solid: { fg: '#7FE0A8', bg: '#173B2A' },
};

/** The map of the learning path. */
export const journey = {
  canvas: '#FBF9F4',
  card: '#FFFFFF',
  line: '#ECE7DB',
  ink: '#1E2140',
  muted: '#6C7090',
  nodeShadow: '#2A2EB8',
  done: '#1F7A4D',
  doneShadow: '#165C39',
  trail: '#8FBCA6',
  flagBg: '#FCEFC7',
  flagFg: '#9A6A00',
  flagShadow: '#E6D08D',
};
export type JourneyColors = typeof journey;

/**
 * The canvas, card, line, ink and muted colours equal the canvas, surface, line, ink and muted of
 * `darkColors`. A change to one table alone sets the map apart from the other dark screens.
 */
export const darkJourney: JourneyColors = {
  canvas: '#0E1024',
  card: '#181B36',
  line: '#272B4E',
  ink: '#F1F2FB',
  muted: '#9EA3C4',
  nodeShadow: '#5257B8',
  done: '#7FE0A8',
  doneShadow: '#3E9A6B',
  trail: '#2F6B4E',
  flagBg: '#3F3414',
  flagFg: '#F5C55A',
  flagShadow: '#2A230D',
};

export type LevelStyle = {
  bg: string;
  fg: string;
  border: string;
  borderStyle: 'solid' | 'dashed' | 'dotted';
  bar: string;
};

// The border styles keep the levels apart for people who can't tell the colours.
export const levels: Record<PronunciationLevel, LevelStyle> = {
  good: { bg: '#E2F5EC', fg: '#0B6B49', border: '#E2F5EC', borderStyle: 'solid', bar: '#0F8A5F' },
  near: { bg: '#FFF1D6', fg: '#6B4300', border: '#C58A00', borderStyle: 'dashed', bar: '#C58A00' },
  bad: { bg: '#FDE7E5', fg: '#8E1C15', border: '#B3261E', borderStyle: 'solid', bar: '#B3261E' },
  none: { bg: '#F0F1F7', fg: '#5B6078', border: '#9AA0B8', borderStyle: 'dotted', bar: '#9AA0B8' },
};

/**
 * The good level gives its border the colour of its ground, so that line doesn't show, while the
 * solid line of the bad level does. The near level keeps the border of the light look but has a
 * brighter bar.
 */
export const darkLevels: Record<PronunciationLevel, LevelStyle> = {
  good: { bg: '#173B2A', fg: '#7FE0A8', border: '#173B2A', borderStyle: 'solid', bar: '#4FC98A' },
  near: { bg: '#3F3414', fg: '#F5C55A', border: '#C58A00', borderStyle: 'dashed', bar: '#E0A81F' },
  bad: { bg: '#46231F', fg: '#FF9A85', border: '#FF9A85', borderStyle: 'solid', bar: '#FF7A66' },
  none: { bg: '#20244A', fg: '#9EA3C4', border: '#6F7498', borderStyle: 'dotted', bar: '#6F7498' },
};

/**
 * ScreenMode is made from these keys, so a new mode here widens that type and also needs its entry
 * in `darkModes`.
 */
export const modes = {
  luyen: { bg: '#E8E9FD', fg: '#2A2EB8' },
  hoithoai: { bg: '#14172B', fg: '#FFFFFF' },
  kiemtra: { bg: '#FFF1D6', fg: '#7A4F00' },
};
export type ModeColors = typeof modes;
export type ScreenMode = keyof ModeColors;

export const darkModes: ModeColors = {
  luyen: { bg: '#262A58', fg: '#C9CBFF' },
  hoithoai: { bg: '#363B66', fg: '#FFFFFF' },
  kiemtra: { bg: '#3F3414', fg: '#F5C55A' },
};

export type PaletteName = 'light' | 'dark';

/**
 * `name` repeats the key under which the palette is stored, so code that holds just a palette can
 * still tell which look it has.
 */
export type Palette = {
  name: PaletteName;
  colors: PaletteColors;
  skills: SkillColors;
  journey: JourneyColors;
  levels: Record<PronunciationLevel, LevelStyle>;
  modes: ModeColors;
};

export const palettes: Record<PaletteName, Palette> = {
  light: { name: 'light', colors, skills: skillColors, journey, levels, modes },
  dark: {
    name: 'dark',
    colors: darkColors,
    skills: darkSkillColors,
    journey: darkJourney,
    levels: darkLevels,
    modes: darkModes,
  },
};

/**
 * `pill` is far more than half the height of a usual control. A radius is cut to what fits, so the
 * ends come out round at whatever height.
 */
export const radii = { sm: 10, md: 12, lg: 14, xl: 16, '2xl': 18, '3xl': 24, pill: 999 };

/**
 * The least height for something to press. Rows build on it: `touch.min + 12` makes them at least
 * 56 high.
 */
export const touch = { min: 44 };

/** Family names under which the start of the app registers the brand font. */
export const fonts = {
  regular: fontStack('BeVietnamPro_400Regular'),
  medium: fontStack('BeVietnamPro_500Medium'),
  semibold: fontStack('BeVietnamPro_600SemiBold'),
  bold: fontStack('BeVietnamPro_700Bold'),
};
