import { readFileSync } from 'node:fs';
import { join } from 'node:path';

const TABLES = join(__dirname, '..', '..', 'src', 'core', 'i18n');

/** The app's own texts in a browser's language, by their keys: "auth.confirm". */
export function textsIn(language: 'vi-VN' | 'en-US') {
  return (key: string): string => {
    const [section, ...path] = key.split('.');
    const table = JSON.parse(readFileSync(join(TABLES, language.slice(0, 2), `${section}.json`), 'utf8'));
    return path.reduce((texts, name) => texts[name], table);
  };
}
