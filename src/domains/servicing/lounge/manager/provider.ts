import { inject } from '@angular/core';
import { catchError, of, switchMap } from 'rxjs';
import { fillIn } from '#base/text';
import { numberToCall } from '#business/call-us';
import { BridgeService } from '#core/bridge/bridge-service';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { managerText } from '../texts';
import { type AccountOfficer, AccountOfficers } from './account-officers';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    isRMIntroEntryEnabled: boolean;
  }
}

/** Who looks after the customer. */
export class RMIntroFdm extends LumoraProviderBase {
  private readonly officers = inject(AccountOfficers);
  private readonly bridge = inject(BridgeService);
  private readonly text = this.texts(managerText);
  /** Outlasts the page: whoever comes back to it from booking a meeting need not prove again who he is. */
  private manager?: AccountOfficer;

  isOffered = () => Boolean(this.rule('isRMIntroEntryEnabled'));
  isKnown = () => this.manager !== undefined;

  /** The details are the manager's own: the bank gives them to nobody who has only found the phone. */
  getRMMappedStatus() {
    return this.stepUp('RMIntro').pipe(
      switchMap((isPassed) => (isPassed ? this.findManager() : of('Noop' as const))),
      catchError(() => of('RM_MAPPAED_NO' as const)),
    );
  }

  getRMDetails() {
    return [
      { title: this.text.Lbl_Phone, value: this.manager?.phone },
      { title: this.text.Lbl_Mobile, value: this.manager?.mobile },
      { title: this.text.Lbl_Email, value: this.manager?.email },
    ].filter(({ value }) => value);
  }

  getRMName = () => this.manager?.name;

  getRMErrorMsg = () => fillIn(this.text.Txt_RMIntro_ErrorDesc2, { number: numberToCall() });

  /** The phone shows the contact before it takes it. */
  RMIntroSaveContact(): void {
    const { name = '', phone = '', mobile = '', email = '' } = this.manager ?? {};
    const names = name.split(' ');
    const lastName = names.pop() ?? '';
    const contact = {
      contactFirstName: names.join(' '),
      contactLastName: lastName,
      contactPhone: phone,
      contactMobile: mobile,
      contactEmail: email,
    };
    this.bridge.insertContact(contact).subscribe({ error: () => this.toast(this.text.Err_Phone) });
  }

  hasMobile = () => Boolean(this.manager?.mobile);

  openWhatsapp(): void {
    const phoneNumber = this.manager?.mobile;
    this.bridge
      .navigateToExternalApp({ app: 'WhatsApp', phoneNumber })
      .subscribe({ error: () => this.toast(this.text.Err_Whatsapp) });
  }

  private findManager() {
    return this.load(this.officers.getRMDetails(), {
      ok: (manager) => {
        if (!manager) return 'RM_MAPPAED_NO';
        this.manager = manager;
        return 'RM_MAPPAED_YES';
      },
    });
  }
}
