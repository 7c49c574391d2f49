import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { PaymentsApi } from '#business/api/payments-api';
import { AppController } from '#core/calls/app-controller';
import { needed, rsData, type ServiceReply } from '#core/calls/reply';
import { CommonService } from '#core/market/common-service';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { bare } from '../shared/bare';
import type { InstructionRequest } from './instruction-request';
import type { Instruction, InstructionDetails, Merchant, SourceAccount } from './instructions';

const EDDA_SRC_ACCOUNT_LIST = 'EDDA_SRC_ACCOUNT_LIST';

export interface InstructionPage {
  readonly instructionList: readonly Instruction[];
  /** Where the next one begins, if there is one. */
  readonly nextStartIndex?: string;
}

export const noInstructions: InstructionPage = { instructionList: [] };

/** What the customer decides on a direct debit. */
const decisions = {
  accept: 'acceptInstruction',
  cancel: 'cancelInstruction',
  reactivate: 'reactivateInstruction',
} as const;

const screen = 'EddaInstruction';
const functionCode = 'edda_instruction';

/** The bank's side of direct debits by FPS. */
@Injectable({ providedIn: 'root' })
export class FpsEddaAPIService {
  private readonly bank = inject(AppController);
  private readonly common = inject(CommonService);
  private readonly payments = inject(PaymentsApi);
  private readonly steps = inject(Steps);

  /** Those that can pay. */
  getListOfAccounts(): Observable<readonly SourceAccount[]> {
    const params = {
      ...(this.common.getFeatureRuleByKey('isGbaAccountLinkageSupported') && { isGBAFilterEnabled: 'true' }),
      ...(this.common.getFeatureRuleByKey('enableEDDAOVAcct') && { enableOVAcct: 'true' }),
    };
    const options = Object.keys(params).length > 0 ? { params } : {};
    return this.bank
      .get<{ readonly transID: string; readonly srcAcct?: readonly SourceAccount[] }>(
        'eddaServices',
        'ListOfAccounts',
        options,
      )
      .pipe(
        map((reply) => {
          if (reply?.transID !== EDDA_SRC_ACCOUNT_LIST)
            throw new Error('The bank has not listed the accounts');
          return reply.srcAcct ?? [];
        }),
      );
  }

  /** What holds, and what the customer is asked for. */
  loadOpen(): Observable<readonly Instruction[]> {
    return this.list('OPEN').pipe(map(({ instructionList }) => instructionList));
  }

  /** The same, and what the payee's bank still looks at. */
  loadCurrent(): Observable<readonly Instruction[]> {
    return this.list('CURRENT').pipe(map(({ instructionList }) => instructionList));
  }

  loadInactive(nextStartIndex?: string): Observable<InstructionPage> {
    return this.list('INACTIVE', nextStartIndex);
  }

  private list(listType: string, nextStartIndex?: string): Observable<InstructionPage> {
    return this.bank
      .post<ServiceReply<InstructionPage>>('eddaServices', 'instructionList', null, {
        queryParam: { listType, nextStartIndex },
      })
      .pipe(map(rsData));
  }

  getDataVD(siKey: string): Observable<InstructionDetails> {
    return this.bank
      .post<ServiceReply<{ readonly standingInstructionDetails: InstructionDetails }>>(
        'eddaServices',
        'instructionDetail',
        { siKey },
      )
      .pipe(map((reply) => rsData(reply).standingInstructionDetails));
  }

  getBankList() {
    return this.payments.getBankList().pipe(map((reply) => rsData(reply).bankInformationList));
  }

  getMerchantList(): Observable<readonly Merchant[]> {
    return this.bank
      .read('payments/getMerchantDetails')
      .pipe(
        map((reply) =>
          needed(bare(reply).merchantInformationList).flatMap(({ merchantID, merchantName }) =>
            merchantID ? { merchantID, merchantName: merchantName ?? merchantID } : [],
          ),
        ),
      );
  }

  /** A new direct debit, or other terms for the one that the request names. */
  instruction(request: InstructionRequest, whereToLook: string): Plan<{ readonly mandateId?: string }> {
    return this.steps
      .given(request)
      .stepUp(screen)
      .sign(functionCode, ({ beneficiaryName, ddaReferenceNo, standingInstructionAmount }) => ({
        payeeName: beneficiaryName,
        reference: ddaReferenceNo,
        amount: standingInstructionAmount,
      }))
      .request(
        (given) =>
          this.bank.post<ServiceReply<{ readonly mandateId?: string }>>(
            'eddaServices',
            given.siKey ? 'editInstruction' : 'setUpInstruction',
            given,
          ),
        { whereToLook: { text: whereToLook } },
      );
  }

  /** Who takes a right back has nothing to sign. */
  decision(kind: keyof typeof decisions, details: InstructionDetails, whereToLook: string): Plan {
    const { siKey, beneficiaryName, ddaReferenceNo, standingInstructionAmount } = details;
    return this.steps
      .given({ siKey })
      .stepUp(screen)
      .sign(
        functionCode,
        () => ({
          payeeName: beneficiaryName,
          reference: ddaReferenceNo,
          amount: standingInstructionAmount,
        }),
        { isDue: kind !== 'cancel' },
      )
      .request((given) => this.bank.post<ServiceReply>('eddaServices', decisions[kind], given), {
        whereToLook: { text: whereToLook },
      });
  }
}
