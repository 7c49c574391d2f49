import { Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import type { FormReply } from '#core/calls/reply';
import type { Fields } from '#core/calls/request';
import type { Plan } from '#core/step-up/submission';
import { ApiBase } from './api-base';

const group = 'eSignatureEnroll';

/** The certificate with which the customer signs. Each form says what is done with it. */
@Injectable({ providedIn: 'root' })
export class SignaturesApi extends ApiBase {
  getFlowData(form: Fields): Observable<FormReply | null> {
    return this.step(group, 'ktro_common_noForm', form);
  }

  /** Changes the certificate's PIN, or puts it out of use. */
  getCFCAesignPin(form: Fields): Plan<FormReply> {
    return this.order(group, 'ktro_eSignPIN', form, { whereToLook: 'settings' });
  }
}
