/** How far the customer has come with what he saves for. */
import type { Decimal } from '#base/money';
import { lookUp } from '#base/words';
import type { FundingStatus, MoneyGoal, MoneyGoalList } from './records';

/** How good the news is. */
type Tone = 'info' | 'good' | 'bad';

const tones: Readonly<Record<FundingStatus, Tone>> = {
  'ON TRACK': 'info',
  MILESTONE: 'info',
  'TARGET FUNDED': 'good',
  '100% FUNDED': 'good',
  COMPLETE: 'good',
  BEHIND: 'bad',
  UNFUNDED: 'bad',
};

export interface ShownGoal extends MoneyGoal {
  /** Missing for a status that the app doesn't know yet. */
  readonly tone?: Tone;
  /** In percent of the goal. Missing where the bank doesn't say how much there is, or has to be. */
  readonly funded?: number;
  /** What should be there by now, where that says something. */
  readonly expected?: number;
  readonly isNotified: boolean;
}

/** Never below nothing, and never above all. */
const shareOf = (part?: Decimal, whole?: Decimal): number | undefined =>
  part && whole ? Math.min(100, Math.max(0, (Number(part) / Number(whole)) * 100 || 0)) : undefined;

/** The one to which the bank calls attention comes first. */
export function reArrangeKindaraItems({
  contentListDetails,
  notifiedTargetId,
}: MoneyGoalList): readonly ShownGoal[] {
  const goals = contentListDetails.map((goal): ShownGoal => {
    const funded = shareOf(goal.totalFundedAmount, goal.targetAmount);
    const isOpen = funded !== 100 && goal.fundingStatus !== 'UNFUNDED';
    return {
      ...goal,
      tone: lookUp(tones, goal.fundingStatus, undefined),
      funded,
      expected: isOpen ? shareOf(goal.expectedFundedAmount, goal.targetAmount) : undefined,
      isNotified: goal.targetId === notifiedTargetId,
    };
  });
  return goals.toSorted((one, other) => Number(other.isNotified) - Number(one.isNotified));
}
