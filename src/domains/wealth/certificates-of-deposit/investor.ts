/*
 * Finds what keeps an investor from ordering, and names the texts that tell him so. `Obstacle`
 * keys both parts, so a new one has to be entered in each before the code compiles.
 */
import type { BondRelationship } from '../shared/bond-records';
import type { Texts } from './texts';

/** What the investor has to put right before he can order a certificate. */
export type Obstacle = 'risk' | 'knowledge';

export function obstaclesFor({
  needsProfile,
  knowsBonds,
}: Pick<BondRelationship, 'needsProfile' | 'knowsBonds'>): readonly Obstacle[] {
  // The order of the keys is the order of the result: with both due, `risk` comes before
  // `knowledge`. `knowsBonds` is turned round because having the knowledge is what removes the
  // obstacle.
  const due: Readonly<Record<Obstacle, boolean>> = { risk: needsProfile, knowledge: !knowsBonds };
  return (Object.keys(due) as Obstacle[]).filter((one) => due[one]);
}

export const obstacleTexts = {
  risk: {
    title: 'Err_UpdateRiskProfile_Title',
    text: 'Err_UpdateRiskProfile_Desc',
    button: 'Btn_UpdateRiskProfile',
  },
  knowledge: {
    title: 'Err_UpdateKnEProfile_Title',
    text: 'Err_UpdateKnEProfile_Desc',
    button: 'Btn_UpdateKnEProfile',
  },
} as const satisfies Record<Obstacle, Record<'title' | 'text' | 'button', keyof Texts>>;
