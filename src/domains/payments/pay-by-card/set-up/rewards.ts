/** What a card earns when it pays, by its programme. */
import Big from 'big.js';
import type { Decimal, MoneyFormat, Written } from '#base/money';
import { decimalsOf, showAmount } from '#base/money';
import { joined } from '#base/text';
import { lookUp } from '#base/words';
import type { IconName } from '#core/controls/line-icon';
import type { FeeOption } from '../enrolments';
import type { PayingCard } from '../records';
import { isRecurring, type Schedule } from './schedule';
import type { Texts } from '../texts';

interface Programme {
  readonly rewardIcon: IconName;
  /** In the names of its texts. */
  readonly part: string;
  readonly showRewardCurrency?: true;
}

const programmes: Readonly<Record<string, Programme>> = {
  miles: { rewardIcon: 'plane', part: 'Miles' },
  skywardmiles: { rewardIcon: 'plane', part: 'SkywardsMiles' },
  'qantas miles': { rewardIcon: 'plane', part: 'QantasMiles' },
  'zorv reward points': { rewardIcon: 'plane', part: 'ZorvRewardPoint' },
  points: { rewardIcon: 'star', part: 'Points' },
  merrisolpoints: { rewardIcon: 'star', part: 'MerrisolPoints' },
  cashback: { rewardIcon: 'cash', part: 'Cashback', showRewardCurrency: true },
};

/** One that the app doesn't know has no unit. */
export const programmeOf = ({ rewardCategory }: PayingCard): Programme =>
  lookUp(programmes, rewardCategory, { rewardIcon: 'star', part: '' });

/** The market's texts have it so. */
const oneTimeFee = (part: string) => (part === 'Miles' ? 'OneTimeFeee' : 'OneTimeFee');

/** What stands behind the figure: it differs by when the fee is paid. */
function rewardUnit(
  { part }: Programme,
  option: FeeOption | undefined,
  texts: Texts['TollwaySetup_700'],
): string {
  const known: Readonly<Record<string, string>> = texts;
  const when =
    option === 'DISCOUNTED_LUMPSUM'
      ? `Mntly_${oneTimeFee(part)}`
      : option === 'MONTHLY_RECURRING' || option === 'NO_FEE_NO_REWARD'
        ? 'MntlyFee'
        : 'Sngl';
  return known[`Txt_TollwayReg_Cnfrm_${when}_${part}`] ?? '';
}

/** Payments of every week or two show what each of them earns. */
export const earnsEachTime = (schedule: Schedule): boolean =>
  isRecurring(schedule) && ['WEEKLY', 'BIWEEKLY'].includes(schedule.frequency);

/** All others show what they earn together. */
export function calculateTotalPointsByDuration(
  points: Decimal | undefined,
  schedule: Schedule | undefined,
  country: string,
  format: MoneyFormat,
): Written | string {
  const isCounted = schedule && isRecurring(schedule) && !earnsEachTime(schedule);
  if (!isCounted || !schedule.count || !points) return showAmount(points, format);
  const total = new Big(points).times(schedule.count);
  return country === 'ID' ? total.toFixed(2) : showAmount(total, format, decimalsOf(points));
}

interface Earning {
  readonly schedule?: Schedule;
  readonly option?: FeeOption;
}

/** "1,500 miles". Who pays no fee earns nothing. Empty where the bank doesn't say how much it is. */
export function earnedText(
  card: PayingCard,
  { schedule, option }: Earning,
  texts: Texts['TollwaySetup_700'],
  market: { readonly country: string; readonly format: MoneyFormat; readonly currency: string },
): string {
  if (!card.rewardPoints && option !== 'NO_FEE_NO_REWARD') return '';
  const points =
    option === 'NO_FEE_NO_REWARD'
      ? '0'
      : calculateTotalPointsByDuration(card.rewardPoints, schedule, market.country, market.format);
  const programme = programmeOf(card);
  const currency = programme.showRewardCurrency ? market.currency : '';
  return joined(' ', currency, points, rewardUnit(programme, option, texts));
}
