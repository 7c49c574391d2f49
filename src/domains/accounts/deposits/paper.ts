/*
 * Finds out which statements still come on paper, has one kind reviewed and then ends it. getTypes
 * begins the state that the views follow, and review adds the chosen kind with its key. The
 * summary and end both need that review, so they can only come after it.
 */
import { inject } from '@angular/core';
import { switchMap } from 'rxjs';
import { PaperStatements, type StatementType } from './paper-statements';
import { Submission } from '#core/step-up/submission';
import { accountsIn, categories } from '#core/stores/customer-profile';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused } from '#lumora/providers/views';
import { paperText } from './texts';

interface Paper {
  /**
   * Made along with the state and handed to every sending in end, so that repeated tries share one
   * submission.
   */
  readonly order: Submission;
  /**
   * Undefined until the bank has answered, which differs from an empty list: only the latter means
   * that there is no paper.
   */
  readonly types?: readonly StatementType[];
  /** The bank has said that these come by post. */
  readonly areTold?: boolean;
  /** What the customer has chosen, and the flow's key. */
  readonly review?: { readonly type: StatementType; readonly fek: string };
}

/** Statements that still come by post, and how the customer ends that. */
export class PaperStatementsFdm extends LumoraProviderBase {
  private readonly statements = inject(PaperStatements);
  private readonly text = this.texts(paperText);
  private readonly road = this.pageRoad((scope): Paper => ({ order: new Submission(scope) }));

  /**
   * Before the answer is in, none of these three holds, so no note shows too early.
   */
  hasPaper = () => this.road.live(({ types = [], areTold }) => areTold === true && types.length > 0);
  hasUntold = () => this.road.live(({ areTold }) => areTold === false);
  hasNoPaper = () => this.road.live(({ types }) => types?.length === 0);
  hasReview = () => this.road.has('review');

  getTypes() {
    return this.load(this.statements.initiateenrollmentFunction(), {
      ok: ({ eStatementTypes: told }) => {
        // A reply that leaves the kinds out is not taken for "none": the possible ones are offered
        // and areTold is false. An empty list stays empty, as ?? lets it through.
        this.road.begin({ types: told ?? this.possible, areTold: told !== undefined });
        return 'shown';
      },
    });
  }

  types = () =>
    this.road.live(({ types }) => types?.map((type) => ({ title: this.nameOf(type), payload: type })));

  review({ payload: type }: Tap<StatementType>) {
    // The second call needs the key from the first, hence one after the other. The key that is
    // kept is the one from the second reply.
    const review = this.statements
      .enrollmentAuthenticateFunction(type)
      .pipe(switchMap(({ fek = '' }) => this.statements.enrollmentConfirmationFunction(type, fek)));
    return this.load(review, {
      ok: ({ fek = '' }) => {
        this.road.set({ review: { type, fek } });
        return 'reviewed';
      },
      failed: (why) => refused(why, this.text),
    });
  }

  whatChanges = () => (this.profile?.maskedEmailId ? this.text.Txt_Confirm : this.text.Txt_ConfirmNoEmail);

  summary() {
    const email = this.profile?.maskedEmailId;
    return [
      { title: this.text.Lbl_Statements, value: this.nameOf(this.road.need('review').type) },
      ...(email ? [{ title: this.text.Lbl_Email, value: email }] : []),
    ];
  }

  end() {
    const { fek } = this.road.need('review');
    // Only the key goes along: the kind was given to the bank in the review.
    return this.send(this.statements.enrollmentConfirmationFinalFunction(fek), {
      once: this.road.state.order,
      ok: () => {
        this.toast(this.text.Txt_Ended, { variation: 'positive' });
        return 'ended';
      },
      failed: (why) => refused(why, this.text),
    });
  }

  /** Of what he has. */
  private get possible(): readonly StatementType[] {
    // A customer without cards is offered ACCOUNTS alone.
    const hasCards = accountsIn(this.profile, categories.cards).length > 0;
    return hasCards ? ['ACCOUNTS', 'CARDS'] : ['ACCOUNTS'];
  }

  private nameOf(type: StatementType): string {
    const names: Readonly<Record<string, string | undefined>> = {
      ACCOUNTS: this.text.Lbl_ACCOUNTS,
      CARDS: this.text.Lbl_CARDS,
    };
    // A kind that has no name here gets the general label.
    return names[type] ?? this.text.Lbl_Others;
  }
}
