/*
 * Runs obstacleTo through a table in which a bond and an investor who fit each other are changed
 * just enough to raise one obstacle, or none.
 */
import { expect, it } from 'vitest';
import { addMonths, today } from '#base/days';
import { type Obstacle, obstacleTo } from './suitability';

/**
 * Has neither buyStop nor maturityDate, so by itself it counts as never due, which matters only to
 * an investor with a horizon.
 */
const bond = { professionalInvestorFlag: false, riskRating: '4' };
/**
 * The same rating as the bond, 4 against 4, still passes: only a higher one is a risk.
 */
const fit = { riskRating: '4', knowsBonds: true, isProfessional: false };

// Each row holds the expected obstacle, words for the title and the arguments. A horizon of 1 year
// reaches 12 months from today: due in 12 passes, in 13 fails.
it.each<[Obstacle | undefined, string, Parameters<typeof obstacleTo>]>([
  [undefined, 'as risky as he likes it', [bond, [fit]]],
  ['risk', 'riskier', [{ ...bond, riskRating: '5' }, [fit]]],
  ['profile', 'for who has no profile', [bond, [{ ...fit, riskRating: undefined }]]],
  ['knowledge', 'for who knows nothing of bonds', [bond, [{ ...fit, knowsBonds: false }]]],
  ['professional', 'for professionals', [{ ...bond, professionalInvestorFlag: true }, [fit]]],
  [
    'horizon',
    'that is due after he needs his money',
    [{ ...bond, maturityDate: addMonths(today(), 13) }, [{ ...fit, investmentTimeHorizon: 1 }]],
  ],
  [
    undefined,
    'that is due before that',
    [{ ...bond, maturityDate: addMonths(today(), 12) }, [{ ...fit, investmentTimeHorizon: 1 }]],
  ],
  ['horizon', 'that is never due', [bond, [{ ...fit, investmentTimeHorizon: 7 }]]],
  [undefined, 'that suits him with others', [bond, [{ ...fit, riskRating: '1' }, fit]]],
  ['BLACKOUT', 'that nobody can buy', [{ ...bond, buyStop: 'BLACKOUT' }, [fit]]],
])('finds %s in the way to a bond %s', (obstacle, _, given) => {
  expect(obstacleTo(...given)).toBe(obstacle);
});
