/** What debit cards earn in points, and the bonus programmes in which they earn more. */
import { type Having, isSet, listedOrNone, numberIn } from '#base/told';
import { BankService } from '#core/calls/bank-service';
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { EntryOf, Reply } from '#bank/calls';
import type { Day } from '#base/days';
import { listed } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import type { CustomerProfile } from '#core/stores/customer-profile';

/**
 * Merged into the shared configuration type. Both levels are optional, so whoever reads the flag
 * has to cope with its absence.
 */
declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    debitRewards?: {
      /** The app has words of its own for earnings and for what points have been given for. */
      readonly rwdJSONContentSupported?: boolean;
    };
  }
}

/**
 * Made by `cardIn`, which fills in the id and the texts, so only the flag and the points can be
 * unknown.
 */
export interface DebitCard {
  readonly cardId: string;
  readonly organization: string;
  readonly logo: string;
  readonly displayCardNumber: string;
  readonly displayBonusProgramEligibleFlag: boolean | undefined;
  readonly balancePoints?: number;
}

export interface BonusProgram {
  readonly bonusProgramCode: string;
  readonly bonusProgramDescription: string;
  /** The last day on which it holds. */
  readonly bonusProgramEndDate?: Day;
}

/** The programmes that the card can join, and how many of them. */
interface NewBonusProgram {
  readonly bonusPrograms: readonly BonusProgram[];
  /**
   * Never more than the length of `bonusPrograms`, and 0 where nothing can be joined; the screens
   * hide the ways to add on that 0.
   */
  readonly maxAllowedCategories: number;
}

/**
 * Follows the function's result, so a field added there is known to the screens without a second
 * declaration.
 */
export type BonusProgramsData = ReturnType<typeof bonusProgramsData>;

/**
 * Brings the reply into the one shape that the screens read. `flat` makes a list of either form: a
 * single record becomes a list of one, a list stays as it is, and a missing value becomes an empty
 * list.
 */
export function bonusProgramsData(reply: Reply<'debitRewards/bonusPrograms'>) {
  const { newBonusProgram = [] } = reply;
  // One record with all of them, or the programmes themselves.
  const offered = [newBonusProgram].flat();
  // A record that holds programmes is replaced by them; any other counts as a programme itself. A
  // record with only a limit gets this far as well, but drops out in `programsIn` because it has
  // no description.
  const bonusPrograms = offered.flatMap((one) => programsIn(one.bonusPrograms ?? [one]));
  // Takes the first limit that can be read as a number. The `??` keeps a stated 0, which means
  // something other than no limit: with one programme on offer, '0' allows 0, whereas no limit
  // gives min(Infinity, 1) = 1.
  const [most] = offered.flatMap(({ maxAllowedCategories }) => numberIn(maxAllowedCategories) ?? []);
  // Nobody can join more than there are.
  const maxAllowedCategories = Math.min(most ?? Infinity, bonusPrograms.length);
  const added: NewBonusProgram = { bonusPrograms, maxAllowedCategories };
  return {
    currentMonthTotalPointBalance: numberIn(reply.currentMonthTotalPointBalance),
    lastMonthTotalPointBalance: numberIn(reply.lastMonthTotalPointBalance),
    activeBonusPrograms: programsIn(reply.activeBonusPrograms),
    inactiveBonusPrograms: programsIn(reply.inactiveBonusPrograms),
    newBonusProgram: added,
  };
}

/**
 * Leaves out programmes without a description. The description also stands in for a missing code,
 * since the lists on the screens are tracked by the code and `addBonusPrograms` sends it.
 */
const programsIn = (
  told: Reply<'debitRewards/bonusPrograms'>['activeBonusPrograms'],
): readonly BonusProgram[] =>
  listedOrNone('bonusProgramDescription', told).map(
    ({ bonusProgramDescription, bonusProgramCode = bonusProgramDescription, bonusProgramEndDate }) => ({
      bonusProgramCode,
      bonusProgramDescription,
      bonusProgramEndDate,
    }),
  );

/**
 * The number has to be there: `cardIn` finds the card in the profile by it and uses it as the last
 * resort for the id.
 */
type ToldCard = Having<'displayCardNumber', EntryOf<Reply<'debitRewards/cardListing'>['cards']>>;

/** The profile knows a card by its last digits, too. */
function cardIn(
  { displayCardNumber, cardId, organization = '', logo = '', ...told }: ToldCard,
  profile: CustomerProfile | undefined,
): DebitCard {
  // Entries without digits are passed over, because every string ends with an empty one and the
  // first such entry would match any card. With digits '1234', a number ending in 1234 matches.
  const known = profile?.activeZorvCardDetails?.find(
    ({ lastFourDigitsOfZorvCardNo: digits }) => digits && displayCardNumber.endsWith(digits),
  );
  // The id comes from the reply, else from the profile, else it is the displayed number, so that a
  // card can always be told apart and asked about.
  return {
    cardId: cardId ?? known?.cloakedZorvCardNo ?? displayCardNumber,
    organization,
    logo,
    displayCardNumber,
    displayBonusProgramEligibleFlag: isSet(told.displayBonusProgramEligibleFlag),
    balancePoints: numberIn(told.balancePoints),
  };
}

interface Movement {
  readonly transactionReferenceId?: string;
  readonly transactionDate?: Day;
}

export interface Earning extends Movement {
  readonly transactionDescription: string;
  /** How many times the usual points. */
  readonly bonusMultiplier?: number;
  readonly earnedPoints?: number;
}

export interface Redemption extends Movement {
  readonly itemCode: string;
  readonly itemName: string;
  readonly redeemedPoints?: number;
}

interface Addition {
  readonly cardId: string;
  /**
   * Can hold descriptions, for programmes that came without a code.
   */
  readonly bonusProgramCodes: readonly string[];
}

@Injectable({ providedIn: 'root' })
export class DebitRewardsApiService {
  private readonly bank = inject(BankService);
  private readonly steps = inject(Steps);
  private readonly store = inject(AppStore);

  /** Those that pay in shops. */
  apiCardListing(): Observable<readonly DebitCard[]> {
    // Read when the method is called, not when the reply arrives; a later call sees a newer
    // profile.
    const profile = this.store.getCustomerProfile();
    return this.bank
      .call('debitRewards/cardListing')
      .pipe(map(({ cards }) => listed('displayCardNumber', cards).map((card) => cardIn(card, profile))));
  }

  apiBonusPrograms(cardId: string): Observable<BonusProgramsData> {
    return this.bank.call('debitRewards/bonusPrograms', { body: { cardId } }).pipe(map(bonusProgramsData));
  }

  /** The latest first. A list that doesn't come isn't known, while the other can be shown. */
  apiPointsHistory(cardId: string) {
    // The raw fields are spread first, so that the converted numbers and the filled-in texts
    // replace them. A missing list stays undefined, unlike an empty one.
    return this.bank.call('debitRewards/pointsHistory', { body: { cardId } }).pipe(
      map(({ earnings, redemptions }) => ({
        earnings: earnings?.map((earning): Earning => ({
          ...earning,
          transactionDescription: earning.transactionDescription ?? '',
          bonusMultiplier: numberIn(earning.bonusMultiplier),
          earnedPoints: numberIn(earning.earnedPoints),
        })),
        redemptions: redemptions?.map((redemption): Redemption => ({
          ...redemption,
          itemCode: redemption.itemCode ?? '',
          itemName: redemption.itemName ?? '',
          redeemedPoints: numberIn(redemption.redeemedPoints),
        })),
      })),
    );
  }

  /**
   * Gives back a plan and leaves the sending to the caller, as `AddBonus` does through its
   * submission. The text goes along as `whereToLook`.
   */
  addBonusPrograms(addition: Addition, text: string): Plan {
    return this.steps
      .given(addition)
      .request((body) => this.bank.call('debitRewards/addBonusPrograms', { body }), {
        whereToLook: { text },
      });
  }
}
