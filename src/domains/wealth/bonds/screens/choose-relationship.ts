import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { map } from 'rxjs';
import { WayBack } from '#core/app/way-back';
import { rsData } from '#core/calls/reply';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import type { BondRelationship } from '../../shared/bond-records';
import { EbondsApiService } from '../../shared/ebonds-api';
import { InvestorChoice, InvestorChoiceView } from '../../shared/investor-choice';
import { bondRoad, headingIn, obstacleOf, steps } from '../road';
import { bondTags } from '../tags';
import { loadTexts } from '../texts';

/** For which relationship the customer looks for bonds. */
@Component({
  selector: 'choose-bond-relationship',
  imports: [AsyncPipe, controls, InvestorChoiceView],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" />
        <main class="page-body">
          <investor-choice
            [of]="choice"
            [texts]="texts"
            (chosen)="tags.tap('relationship')"
            (solved)="tags.tap($event)"
          />
        </main>
      </zorv-page>
    }
  `,
})
export class ChooseRelationship {
  private readonly animation = inject(AnimationService);
  private readonly api = inject(EbondsApiService);
  private readonly wayBack = inject(WayBack);
  private readonly heading = headingIn(inject(ActivatedRoute).snapshot.queryParamMap.get('heading'));
  protected readonly tags = bondTags();
  protected readonly texts$ = loadTexts('eBondsSelectRelationship_100');
  protected readonly choice = new InvestorChoice({
    product: 'bond',
    ask: () => this.api.getCustomerValidation().pipe(map((reply) => rsData(reply).relationship)),
    accountsOf: ({ investmentAccount }) => investmentAccount,
    obstacleOf,
    stopped: (obstacle) => this.tags.open(obstacle),
    goOn: (relationship, isOnly) => this.goOn(relationship, isOnly),
  });

  constructor() {
    this.tags.open('relationship');
  }

  /** Who was on his way somewhere finds no question behind him. */
  private goOn(relationship: BondRelationship, isOnly: boolean): void {
    bondRoad.state.relationship = relationship;
    if (isOnly || this.heading) this.wayBack.replace(this.heading ?? steps.categories);
    else this.animation.routingService('forward', '', steps.categories);
  }
}
