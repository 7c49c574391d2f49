/**
 * The words that features bring along stand beside them, in `texts/<module>.en.json`: page names mapped to content keys.
 * Where the first screens have words there, those of later ones stand in `<module>.later.en.json`.
 */
import { existsSync } from 'node:fs';
import { readdir, readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { isPlainObject } from '#base/same';
import { joined } from '#base/text';
import { domainFolders } from './areas';
import { root } from './site';

type Texts = Record<string, unknown>;

/** All of them, by module. Several features may bring parts of one page, but no two the same text. */
export async function collectTexts(): Promise<Record<string, Texts>> {
  const modules: Record<string, Texts> = {};
  for (const folder of ['src/app', 'src/lumora', 'src/core/controls', ...(await domainFolders())]) {
    const texts = join(root, folder, 'texts');
    if (!existsSync(texts)) continue;
    for (const file of await readdir(texts)) {
      const [, module] = /^([\w-]+)(?:\.later)?\.en\.json$/.exec(file) ?? [];
      if (!module) throw new Error(`${join(texts, file)} is not named <module>.en.json`);
      add(JSON.parse(await readFile(join(texts, file), 'utf8')) as Texts, (modules[module] ??= {}), file);
    }
  }
  return modules;
}

function add(texts: Texts, known: Texts, file: string): void {
  for (const [key, text] of Object.entries(texts)) {
    const other = known[key];
    if (isPlainObject(text) && isPlainObject(other)) add(text, other, file);
    else if (key in known) throw new Error(`${file}: another feature has "${key}" too`);
    else known[key] = text;
  }
}

const number = String.raw`(\d+|one|two|three|four|five|six|seven|eight|nine|ten|twelve|fourteen)`;
const unit = String.raw`(hour|day|week|month|year)s?\b`;
const time = String.raw`${number}((-| to | or )${number})? ((working|business|calendar) )?${unit}`;

/** Phone numbers, sums, rates, times of day, fees and deadlines. */
const facts = [
  /tel:|\+\d[\d ]{7,}/,
  /\b[A-Z]{3} ?\d[\d,.]+|\d[\d,.]* [A-Z]{3}\b|[$€£₽¥₹]\s?\d/,
  /\b(?!100 ?%)\d+ ?%/,
  /\b\d{1,2}:\d\d\b|\b\d{1,2} ?[ap]\.?m\b/,
  /free of charge|\bno (fees?|commission)\b|without a fee|for free\b|costs? nothing|\bholds for a year/i,
  /\bup to half\b/i,
  new RegExp(String.raw`\b(within|takes?|after|up to|at least|first) ${time}`, 'i'),
  new RegExp(String.raw`\b(within|takes?|up to) (an? )?${unit}`, 'i'),
  new RegExp(String.raw`\bevery ${time}.*\.`, 'i'),
  new RegExp(String.raw`\b(in|for|than|until) ${time}.*\.`, 'i'),
];

/** Answers to choose from, examples, what the customer has said himself, and what no bank says otherwise. */
const spared =
  /\.options\.\d+\.|_Hint$|^growthGraph\.Txt_Year$|Btn_acq_crs_w8ben|_PeakTime_Alert$|CalendarDateRangeError$|WaivedYourFee$|Txt_400info$|\.MONTHLY_LIMIT$|TenureCheck_Text$|horizon|LiquidNetWorth$|Txt_SC_Shares$/i;

/**
 * Where default texts state a fact, a line for each. Only the market can state one: where it has no words for it, it is
 * left out.
 */
export const factsIn = (file: string, texts: unknown, key = ''): string[] =>
  typeof texts === 'string'
    ? !spared.test(key) && facts.some((fact) => fact.test(texts))
      ? [`${file}: ${key} states a fact: ${texts}`]
      : []
    : Object.entries(texts ?? {}).flatMap(([name, text]) => factsIn(file, text, joined('.', key, name)));
