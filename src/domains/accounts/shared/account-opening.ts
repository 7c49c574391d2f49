import { inject, Injectable } from '@angular/core';
import { FeatureLinks } from '#business/feature-links';
import { WidgetService } from '#lumora/shell/widget-service';

const link = 'LUMORA_CASACARDCHATFLOW';

/** An application for an account that has been begun, as the questions take it. */
export interface OpenApplication {
  readonly applicationId: string;
  readonly controlFlowId: string;
  /** "PCCD": with a credit card. */
  readonly productType: string;
  /** He has just shown all papers that the bank wants. */
  readonly appret?: true;
}

/** The questions of an application for an account. A visitor begins them, or goes on with what he has begun. */
@Injectable({ providedIn: 'root' })
export class AccountOpening {
  private readonly links = inject(FeatureLinks);
  private readonly widgets = inject(WidgetService);

  isOffered(): Promise<boolean> {
    return this.links.isOffered(link);
  }

  /** In place of all pages that show. "none": this market has no such questions. */
  async open(application?: OpenApplication): Promise<'none' | undefined> {
    if (!(await this.isOffered())) return 'none';
    this.widgets.handlingDeeplinkAndDrop(link, { ...application });
    return undefined;
  }
}
