/*
 * Lets the customer say for whom he looks for bonds, and leads him on unless something is in the
 * way. `choice` reports an obstacle in the relationship itself through `stopped`, and passes one
 * without to `check`, which asks the bank and ends in `halt` or `lead`. `halt` opens a sheet whose
 * yes runs `goOn`: onward without the tax form, or to where the obstacle is put right. `lead`
 * alone sets `admitted`, on which the guard `needsInvestor` relies. `chosen` and `stop` carry the
 * state from one step to the next.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { combineLatest, forkJoin, map, type Observable, of, type Subscription, switchMap } from 'rxjs';
import { joined } from '#base/text';
import { WayBack } from '#core/app/way-back';
import type { CallFailure } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { type BondWords, loadBondWords } from '../../bond-detail/public';
import { BondInvestorsApi } from '../../shared/bond-investors-api';
import type { BondRelationship, EntryObstacle } from '../../shared/bond-records';
import { BondRules } from '../../shared/bond-rules';
import { type Obstacle, obstacleTo } from '../../shared/bond-suitability';
import { BondsApi } from '../../shared/bonds-api';
import type { Hindrance } from '../../shared/hindrances';
import { InvestorChoice, InvestorChoiceView } from '../../shared/investor-choice';
import { wayToKnowledge } from '../../shared/way-to-knowledge';
import { wayToRiskProfile } from '../../shared/way-to-risk-profile';
import { bondRoad, headingIn, obstacleOf, reasonOf, searchFor, steps } from '../road';
import { bondTags } from '../tags';
import { loadTexts, type Texts } from '../texts';

/** Why they can't go on: with any bond, or with the one that he wants to buy. */
type Stop = EntryObstacle | 'noAccount' | Obstacle;

/** For which relationship the customer looks for bonds. */
@Component({
  selector: 'choose-bond-relationship',
  imports: [AsyncPipe, controls, InvestorChoiceView],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" />
        <main class="page-body">
          @if (withOfferBanner && choice.all.value && (introTexts$ | async); as intro) {
            <div class="card">
              <button type="button" list-row icon="star" (click)="showTopPicks()">
                {{ intro.Btn_TopPicks }}
              </button>
            </div>
          }
          <investor-choice
            [of]="choice"
            [texts]="texts"
            (chosen)="tags.chooseRelationship()"
            (solved)="tags.tap($event === 'knowledge' ? $event : 'profile')"
          />
        </main>
        @let words = texts.Entry[stop];
        <question-sheet
          [status]="isStopped"
          [title]="words.title"
          [text]="words.text"
          [yesText]="words.yes"
          [noText]="words.no"
          (yes)="isStopped = false; goOn()"
          (no)="isStopped = false"
        />
      </zorv-page>
    }
  `,
})
export class ChooseRelationship {
  private readonly animation = inject(AnimationService);
  private readonly investors = inject(BondInvestorsApi);
  private readonly bonds = inject(BondsApi);
  private readonly wayBack = inject(WayBack);
  /**
   * A snapshot, read once: a change of the address while the page stands isn't noticed.
   */
  private readonly address = inject(ActivatedRoute).snapshot.queryParamMap;
  /**
   * Undefined unless the address begins with `/ebonds/`; `lead` then goes to the categories.
   */
  private readonly heading = headingIn(this.address.get('heading'));
  /**
   * Any value that isn't empty turns the banner on.
   */
  protected readonly withOfferBanner = Boolean(this.address.get('withOfferBanner'));
  protected readonly introTexts$ = loadTexts('eBondsIntro_100');
  /**
   * `check` runs after the making, outside the injection context, and so needs this for
   * `takeUntilDestroyed`.
   */
  private readonly destroyed = inject(DestroyRef);
  private readonly rules = inject(BondRules);
  private readonly utils = inject(AppUtils);
  private readonly toKnowledge = wayToKnowledge('bond');
  private readonly toRiskProfile = wayToRiskProfile();
  /**
   * Set by `check` before anything can stop or lead on, because the answer to the sheet comes
   * later and doesn't say whom it concerns.
   */
  private chosen?: { readonly relationship: BondRelationship; readonly isOnly: boolean };
  /**
   * The check under way, kept so that another choice can break it off.
   */
  private checking?: Subscription;
  /** Stays while its sheet sinks. */
  protected stop: Stop = 'taxForm';
  /**
   * The template looks up the words even while the sheet is shut, which is why `stop` has a value
   * from the start.
   */
  protected isStopped = false;
  protected readonly tags = bondTags();
  /**
   * `Entry` must have words for each `Stop`, since the sheet looks them up by it. The page's texts
   * come first, then those for a missing account, then one entry for each obstacle to a single
   * bond; a later entry replaces an earlier one of the same name.
   */
  protected readonly texts$ = combineLatest([
    loadTexts('eBondsSelectRelationship_100'),
    loadBondWords('obstacles'),
  ]).pipe(
    map(([texts, obstacles]) => ({
      ...texts,
      Entry: { ...texts.Entry, noAccount: noAccountIn(texts), ...unsuitedIn(texts, obstacles) },
      Obstacles: obstaclesIn(texts),
    })),
  );
  protected readonly choice = new InvestorChoice({
    product: 'bond',
    ask: () => this.investors.getCustomerValidation(),
    accountsOf: ({ investmentAccount }) => investmentAccount,
    obstacleOf,
    reasonOf,
    // Either the relationship decides or the customer does. With `marksAcrossBorder`, one across
    // the border is marked only if he came from his watchlist; without it, all are marked or none.
    // The comparison with true makes a plain false of a flag that was never set.
    isMarked: ({ isAcrossBorder }) =>
      this.rules.marksAcrossBorder
        ? isAcrossBorder && bondRoad.state.isFromWatchlist === true
        : this.rules.isCustomerAcrossBorder,
    // All values go as text. Two of them are opposites: without knowledge of bonds,
    // `isUpdateKneRequired` is 'true' and `KNEValidIndicator` is 'false'.
    factsOf: ({ relationshipId, needsProfile, knowsBonds }) => ({
      isRequestFromBonds: 'true',
      cloakedRelNo: relationshipId,
      isUpdateKneRequired: String(!knowsBonds),
      isUpdateRiskProfileRequired: String(needsProfile),
      KNEValidIndicator: String(knowsBonds),
    }),
    // An expired profile is reported like a missing one; `tellStop` has no name of its own for it.
    stopped: (obstacle) => this.tellStop(obstacle === 'expired' ? 'profile' : obstacle),
    goOn: (relationship, isOnly) => this.check(relationship, isOnly),
  });

  constructor() {
    this.tags.open('relationship');
  }

  /** The way back from there leads here. */
  protected showTopPicks(): void {
    // The address from `searchFor` already has its question mark, hence the `&`. With
    // `fromSelection`, `needsInvestorForMore` lets him see the top picks though nobody is admitted
    // yet.
    this.animation.routingService('forward', '', `${searchFor('TopPicks')}&fromSelection=true`);
  }

  private tellStop(obstacle: Hindrance | 'notAllowed'): void {
    // Only a profile is reported differently for somebody who came from his watchlist; the other
    // obstacles keep their names.
    const isOfWatched = obstacle === 'profile' && bondRoad.state.isFromWatchlist;
    this.tags.open(isOfWatched ? 'watchedProfile' : obstacle);
  }

  /** The bank knows more of them than what stands here. What it says of those chosen before counts no longer. */
  private check(relationship: BondRelationship, isOnly: boolean): void {
    // Stands before the early return too: otherwise a late answer on the former relationship could
    // still open its sheet or lead on.
    this.checking?.unsubscribe();
    this.chosen = { relationship, isOnly };
    // The heading begins with a slash and the step doesn't, so one is added. Without a heading
    // this is undefined, and he is only looking around.
    const isBuying = this.heading?.startsWith(`/${steps.buy}`);
    // The relationship itself tells this, so the bank isn't asked.
    if (isBuying && !this.rules.opensAccounts && relationship.investmentAccount.length === 0)
      return this.halt('noAccount');
    // Both questions run at once, and the answer comes when both are done; if either fails, the
    // whole fails. `of(undefined)` stands in for the second because `forkJoin` gives no result if
    // one of its sources ends without a value.
    this.checking = forkJoin([
      this.investors.getW8BenCheck(relationship.relationshipId),
      isBuying ? this.obstacleFor(relationship) : of(undefined),
    ])
      .pipe(takeUntilDestroyed(this.destroyed))
      .subscribe({
        // What the bank says of the relationship goes before what the bond says, except for the
        // tax form. The form with an obstacle to the bond gives that obstacle, the form alone
        // gives the form, and `notAllowed` wins over both.
        next: ([entry, obstacle]) => {
          // The form can be signed on the way.
          const stop = entry === 'taxForm' ? (obstacle ?? entry) : (entry ?? obstacle);
          if (stop) this.halt(stop);
          else this.lead();
        },
        // Nobody is admitted then and no sheet opens; he stays here and can choose again.
        error: (why: CallFailure) => this.utils.notifyError(why),
      });
  }

  /** The bond's page has found somebody whom it suits, and that needn't be these. */
  private obstacleFor(relationship: BondRelationship): Observable<Obstacle | undefined> {
    // From `/ebonds/ebonds-input-buy?securityCode=A1` this takes A1. Without a query the search is
    // empty and gives null, and no obstacle is looked for.
    const securityCode = new URLSearchParams(this.heading?.split('?')[1]).get('securityCode');
    if (!securityCode) return of(undefined);
    // `obstacleTo` takes a list of investors; here it gets just the chosen one, so that another
    // whom the bond suits can't hide the obstacle.
    return this.bonds
      .getProductDetails(securityCode)
      .pipe(
        switchMap((bond) =>
          this.investors.withTime(relationship, bond).pipe(map((investor) => obstacleTo(bond, [investor]))),
        ),
      );
  }

  private halt(stop: Stop): void {
    this.stop = stop;
    this.isStopped = true;
    // The reports tell fewer stops apart than the sheet does: these three count as `notAllowed`,
    // the tax form isn't reported here, and the rest go through `tellStop` as a profile.
    if (['notAllowed', 'notAccredited', 'noAccount'].includes(stop)) this.tags.open('notAllowed');
    else if (stop !== 'taxForm') this.tellStop('profile');
  }

  /** Without the form, or to where he puts right what is in his way. */
  protected goOn(): void {
    // Only the tax form can be passed by; any other stop leads away, and nobody is admitted.
    if (this.stop === 'taxForm') this.lead();
    else if (this.stop === 'knowledge') this.toKnowledge();
    else this.toRiskProfile(this.chosen?.relationship.relationshipId);
  }

  /** Who was on his way somewhere finds no question behind him. */
  protected lead(): void {
    if (!this.chosen) return;
    const { relationship, isOnly } = this.chosen;
    // Must come before the move: the guard at the next address reads it, and would send him back
    // here if it were missing.
    bondRoad.state.admitted = relationship;
    // With a single relationship there was nothing to choose, so this page is replaced as it is
    // for a heading. With several and no heading it stays behind the categories, and he can come
    // back to choose another.
    if (isOnly || this.heading) this.wayBack.replace(this.heading ?? steps.categories);
    else this.animation.routingService('forward', '', steps.categories);
  }
}

/** What he reads if nothing could hold what he buys. */
const noAccountIn = (texts: Texts['eBondsSelectRelationship_100']) => ({
  title: texts.Hdr_No_Securities_Account,
  text: joined(' ', texts.Txt_No_Securities_Account, texts.Txt_No_Cash_Account_HotLine),
  yes: '',
  no: texts.Btn_Error_Popup_Done,
});

/** What he reads if they can't buy just this bond. */
function unsuitedIn(
  { Hdr_Unsuited: title, Btn_Error_Popup_Done: no }: Texts['eBondsSelectRelationship_100'],
  obstacles: BondWords['obstacles'],
) {
  // Brings an obstacle's words into the form that the sheet takes: `Txt` becomes the text and
  // `Link` the yes, while the title and the no are the same for each.
  const words = ({ Txt: text, Link: yes }: BondWords['obstacles'][Obstacle]) => ({ title, text, yes, no });
  return Object.fromEntries(
    Object.entries(obstacles).map(([obstacle, about]) => [obstacle, words(about)]),
  ) as Record<Obstacle, ReturnType<typeof words>>;
}

/** What he reads of what keeps him from investing. */
function obstaclesIn(texts: Texts['eBondsSelectRelationship_100']) {
  // A missing and an expired profile share their sheet and differ only in the note; these two
  // answers serve all four obstacles.
  const [yes, no] = [texts.Btn_eBondsSelectRelationship_Update, texts.Btn_NotNow];
  const profile = { title: texts.Hdr_Profile, text: texts.Txt_Profile, yes, no };
  return {
    profile: { ...profile, note: texts.Txt_eBondsSelectRelationship_NO_RISK_PROFILE },
    expired: { ...profile, note: texts.Txt_eBondsSelectRelationship_RISK_PROFILE_EXPIRED },
    knowledge: {
      note: texts.Txt_NeedsKnowledge,
      title: texts.Hdr_Knowledge,
      text: texts.Txt_Knowledge,
      yes,
      no,
    },
    notAllowed: { ...texts.Entry.notAllowed, note: texts.Entry.notAllowed.title, yes, no },
  };
}
