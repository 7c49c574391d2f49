import { inject } from '@angular/core';
import { map, switchMap } from 'rxjs';
import { StatementsApi, type StatementReview, type StatementTypes } from '#business/api/statements-api';
import { granted } from '#core/calls/reply';
import { Submission } from '#core/step-up/submission';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused } from '#lumora/providers/views';
import { paperText } from './texts';

interface Paper {
  readonly order: Submission;
  readonly types?: StatementTypes['eStatementTypes'];
  readonly review?: StatementReview;
}

/** Statements that still come by post, and how the customer ends that. */
export class PaperStatementsFdm extends LumoraProviderBase {
  private readonly statements = inject(StatementsApi);
  private readonly text = this.texts(paperText);
  private readonly road = this.flow((scope): Paper => ({ order: new Submission(scope) }));

  hasPaper = () => this.road.live(({ types = [] }) => types.length > 0);
  hasNoPaper = () => this.road.live(({ types }) => types?.length === 0);
  hasReview = () => this.road.has('review');

  getTypes() {
    return this.load(this.statements.initiateenrollmentFunction(), {
      ok: ({ eStatementTypes: types }) => {
        this.road.begin({ types });
        return 'shown';
      },
    });
  }

  types = () =>
    this.road.live(({ types }) => types?.map((type) => ({ title: this.text[`Lbl_${type}`], payload: type })));

  review({ payload: type }: Tap<StatementReview['eStatementType']>) {
    const review = this.statements.enrollmentAuthenticateFunction(type).pipe(
      map(granted),
      switchMap(({ fek = '' }) => this.statements.enrollmentConfirmationFunction(type, fek)),
    );
    return this.load(review, {
      ok: (reviewed) => {
        this.road.set({ review: reviewed });
        return 'reviewed';
      },
      failed: (why) => refused(why, this.text),
    });
  }

  summary() {
    const { eStatementType, emailAddress } = this.road.need('review');
    return [
      { title: this.text.Lbl_Statements, value: this.text[`Lbl_${eStatementType}`] },
      { title: this.text.Lbl_Email, value: emailAddress },
    ];
  }

  end() {
    const { fek = '' } = this.road.need('review');
    return this.send(this.statements.enrollmentConfirmationFinalFunction(fek), {
      once: this.road.state.order,
      ok: () => {
        this.toast(this.text.Txt_Ended, { variation: 'positive' });
        return 'ended';
      },
      failed: (why) => refused(why, this.text),
    });
  }
}
