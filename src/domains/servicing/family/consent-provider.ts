/*
 * Serves both sides of parental control: a parent who switches it for one child, and a customer
 * who takes over his account or looks at how it stands. Each side has its own state, control for
 * the parent and road for the upgrade, so starting one leaves the other alone. The parent's side
 * loads the child before the switch can be used. The upgrade runs from opening the terms through
 * agreeing to sending, and the views follow that state.
 */
import { inject } from '@angular/core';
import { map } from 'rxjs';
import { type Child, FamilyApi } from '#business/api/family-api';
import { ProfileApi } from '#business/api/profile-api';
import { bannerImage } from '#business/banner-image';
import { Submission } from '#core/step-up/submission';
import { isChild } from '#core/stores/customer-profile';
import type { BoxTap, Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { consentView, refused } from '#lumora/providers/views';
import { Family } from './family';
import { controlText, formsText, statusText, upgradeText } from './texts';

/**
 * The order lives in this state beside the answers, so upgrade and isUpgraded work on the same
 * Submission.
 */
interface Upgrade {
  readonly order: Submission;
  readonly isFromSettings: boolean;
  readonly hasOpenedTerms: boolean;
  readonly hasAgreed: boolean;
}

/** The bank needn't say whether parental control is on. */
function wordsFor(
  isOn: boolean | undefined,
  texts: Readonly<Record<'Txt_On' | 'Txt_Off' | 'Txt_Unknown', string>>,
): string {
  // Comes first because undefined is falsy and would otherwise be worded as off.
  if (isOn === undefined) return texts.Txt_Unknown;
  return isOn ? texts.Txt_On : texts.Txt_Off;
}

/** Who settles what a child's card can do: the parent's switch, and what the child sees of it until he is 18. */
export class ParentalConsentFdm extends LumoraProviderBase {
  private readonly api = inject(FamilyApi);
  private readonly family = inject(Family);
  private readonly profiles = inject(ProfileApi);
  private readonly controlText = this.texts(controlText);
  private readonly formsText = this.texts(formsText);
  private readonly text = this.texts(upgradeText);
  private readonly statusText = this.texts(statusText);
  private readonly control = this.pageRoad((): { readonly child?: Child } => ({}));
  private readonly road = this.pageRoad((scope): Upgrade => ({
    order: new Submission(scope),
    isFromSettings: false,
    hasOpenedTerms: false,
    hasAgreed: false,
  }));

  // The parent's switch

  takeChild({ params: { childCustomerId } }: Entry) {
    // Fetches the list again instead of relying on the one that the family pages hold, so the
    // switch starts from what the bank says now. A child that is not in it replaces any earlier
    // one with undefined and gives 'gone'.
    return this.load(this.api.getChildList(), {
      ok: ({ childDetails }) => {
        const child = childDetails.find((one) => one.childCustomerId === childCustomerId);
        this.control.begin({ child });
        return child ? 'shown' : 'gone';
      },
      failed: () => 'error',
    });
  }

  /** Back to where the child's other functions are. */
  chosenChild = () =>
    ({ key: 'chosen', args: { childCustomerId: this.control.state.child?.childCustomerId } }) as const;

  toggleIndicator = () =>
    this.control.live(({ child }) => {
      // No child, no view. With one, a flag that the bank left out shows the switch as off, while
      // the words beside it say that it is unknown.
      if (!child) return undefined;
      const { parentChildToggleFlag: isOn } = child;
      return { switchValue: isOn === true, descValue: wordsFor(isOn, this.controlText) };
    });

  childName = () => this.control.live(({ child }) => child?.childFullName ?? '');

  /**
   * Keeps the child as it was before the tap. Success stores a copy with the new flag, so views
   * see a new object; failure puts the old child back.
   */
  parentalControlToggleChanged({ payload: flag }: Tap<boolean>) {
    const child = this.control.need('child');
    return this.send(this.api.parentalToggleUpd(child, flag), {
      ok: () => {
        this.control.set({ child: { ...child, parentChildToggleFlag: flag } });
        return 'success';
      },
      failed: (why) => {
        // The switch turns back.
        this.control.set({ child });
        return refused(why, this.controlText);
      },
      unknown: this.chosenChild,
    });
  }

  openDocUploadLink = () => this.commonService.openInBrowser(this.formsText.Txt_Link_External);

  // What the child sees

  /** Asks anew: the parent may have changed it, or the customer is here to look what has become of the upgrade. */
  parentalConsentHeader({ params: { pnsMenuId } }: Entry) {
    // Must be read before begin starts the state anew. Someone who came with a pnsMenuId and
    // returns without one still counts as coming from the settings.
    const isFromSettings = pnsMenuId !== undefined || this.road.state.isFromSettings;
    this.road.begin({ isFromSettings });
    // Upper or lower case makes no difference: 'T' and 't' both lead to the upgrade. Another
    // value, or none, leads to the status.
    return this.withLoader(this.profiles.updateCustomer()).pipe(
      map(({ parentChildAssociationIndicator: tie }) => (tie?.toUpperCase() === 'T' ? 'upgrade' : 'status')),
    );
  }

  statusWords = () =>
    this.profiles.getCustomerProfile().pipe(
      map((profile) => {
        // Asked before the flag, since the words about parental control fit a child's profile
        // alone.
        if (!isChild(profile)) return this.statusText.Txt_Own;
        return wordsFor(profile.parentChildToggleFlag, this.statusText);
      }),
    );

  getBannerImage = () => {
    const { txt_BannerImage: file, txt_BannerImageAria: alt } = this.text;
    return bannerImage(this.commonService, file, alt);
  };

  /**
   * Opening the terms is what frees the box in consent, which stays disabled until this flag is
   * set.
   */
  openTerms(): void {
    this.road.set({ hasOpenedTerms: true });
    this.openPdf({ docTitle: this.text.Txt_TncPDF_Filename, docUrl: this.text.Txt_PDF_Filename });
  }

  consent = () =>
    this.road.live(({ hasOpenedTerms, hasAgreed }) =>
      consentView(this.text.Txt_Agree, hasAgreed, { disabled: !hasOpenedTerms }),
    );

  /**
   * Follows the box both ways: clearing it takes the agreement back, and canUpgrade turns false
   * again.
   */
  agree({ payload: { checked: hasAgreed } }: BoxTap): void {
    this.road.set({ hasAgreed });
  }

  canUpgrade = () => this.road.live(({ hasAgreed }) => hasAgreed);

  openExternalLink = () => this.commonService.openInBrowser(this.text.Txt_Link_External);

  /**
   * Family supplies the steps and the request; the text passed along tells the customer where to
   * look for the outcome. A refusal gets the words of this page, with Txt_Failed as a third
   * argument.
   */
  upgrade() {
    return this.send(this.family.upgrade(this.text.Txt_WhereToLook), {
      once: this.road.state.order,
      ok: () => 'upgraded',
      failed: (why) => refused(why, this.text, this.text.Txt_Failed),
    });
  }

  isUpgraded = () => this.road.live(({ order }) => order.isDone);
  isFromSettings = () => this.road.live(({ isFromSettings }) => isFromSettings);
  isFromElsewhere = () => this.road.live(({ isFromSettings }) => !isFromSettings);
}
