/*
 * Puts the bank's direct debit calls behind methods for the screens. Lists, details, accounts and
 * merchants are fetched at once when the observable is subscribed to, and the functions of
 * `readers` turn each reply into the records of `instructions`. What changes a direct debit goes
 * another way: `instruction` and `decision` hand back a `Plan` that holds the step-up screen, the
 * facts to sign and the request as a function. Both share `screen` and `functionCode`, and the
 * feature rules of the market decide what some of the queries carry.
 */
import { listedIfTold } from '#base/told';
import { BankService } from '#core/calls/bank-service';
import { isRefusal, refusal } from '#core/calls/failure';
import { inject, Injectable } from '@angular/core';
import { map, type Observable, catchError } from 'rxjs';
import type { Request } from '#bank/calls';
import { CommonService } from '#core/market/common-service';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { InstructionRequest } from './instruction-request';
import { type Instruction, type InstructionDetails, type Merchant, type SourceAccount } from './instructions';
import {
  accountsIn,
  detailsIn,
  instructionIn,
  type InstructionPage,
  instructionsIn,
  merchantsIn,
} from './readers';

/** What the customer decides on a direct debit. */
type DecisionKind = 'accept' | 'cancel' | 'reactivate' | 'delete' | 'reject';

const screen = 'EddaInstruction';
const functionCode = 'edda_instruction';

/** The bank's side of direct debits by FPS. */
@Injectable({ providedIn: 'root' })
export class FpsEddaAPIService {
  private readonly bank = inject(BankService);
  private readonly common = inject(CommonService);
  private readonly steps = inject(Steps);
  /**
   * One call for each kind, so that a kind added to `DecisionKind` doesn't compile until it has
   * its call here. Deleting and rejecting also name their action in the body, and only accepting
   * has its failures reworded by `unconfirmed`.
   */
  private readonly decisions: Readonly<Record<DecisionKind, (body: Decided) => Observable<unknown>>> = {
    accept: (body) =>
      this.bank.call('eddaServices/acceptInstruction', { body }).pipe(catchError(unconfirmed)),
    cancel: (body) => this.bank.call('eddaServices/cancelInstruction', { body }),
    reactivate: (body) => this.bank.call('eddaServices/reactivateInstruction', { body }),
    delete: ({ siKey }) =>
      this.bank.call('eddaServices/deleteInstruction', { body: { siKey, action: 'DELETE' } }),
    reject: ({ siKey }) =>
      this.bank.call('eddaServices/rejectInstruction', { body: { siKey, action: 'REJECT' } }),
  };

  /** Those that can pay. */
  getListOfAccounts(): Observable<readonly SourceAccount[]> {
    // A rule that is off gives undefined and not 'false': the type of the query value here has
    // only the word 'true' or nothing.
    const whenOn = (rule: 'isGbaAccountLinkageSupported' | 'enableEDDAOVAcct'): 'true' | undefined =>
      this.common.getFeatureRuleByKey(rule) ? 'true' : undefined;
    const query = {
      isGBAFilterEnabled: whenOn('isGbaAccountLinkageSupported'),
      enableOVAcct: whenOn('enableEDDAOVAcct'),
    };
    return this.bank.read('eddaServices/ListOfAccounts', { query }).pipe(map((reply) => accountsIn(reply)));
  }

  /** What holds, and what the customer is asked for. */
  loadOpen(): Observable<readonly Instruction[]> {
    return this.ask('OPEN').pipe(map((reply) => instructionsIn(reply).instructionList));
  }

  /** What holds, and what waits for the customer or the payee's bank. Nothing where the bank doesn't list them. */
  loadCurrent(): Observable<readonly Instruction[] | undefined> {
    // `listedIfTold` stands here in place of `instructionsIn`, and the `?.` lets its undefined
    // through, so that a caller can tell a list that wasn't given from an empty one.
    return this.ask('CURRENT').pipe(
      map(({ instructionList }) => listedIfTold('siKey', instructionList)?.map(instructionIn)),
    );
  }

  /**
   * Comes page by page: the first call goes without an index, and the `nextStartIndex` of the page
   * that came is the argument for the one after it.
   */
  loadInactive(nextStartIndex?: string): Observable<InstructionPage> {
    return this.ask('INACTIVE', nextStartIndex).pipe(map(instructionsIn));
  }

  private ask(
    listType: Request<'eddaServices/instructionList'>['query']['listType'],
    nextStartIndex?: string,
  ) {
    return this.bank.call('eddaServices/instructionList', { query: { listType, nextStartIndex } });
  }

  getDataVD(opened: Instruction): Observable<InstructionDetails> {
    // The row that was opened does two things: its `siKey` names the record to the bank, and
    // `detailsIn` fills from it what the reply leaves out. The account number is sent only where
    // credit lines can pay.
    const { siKey, accountNo } = opened;
    const body = {
      siKey,
      accountNo: this.common.getFeatureRuleByKey('enableEDDAOVAcct') ? accountNo : undefined,
    };
    return this.bank
      .call('eddaServices/instructionDetail', { body })
      .pipe(map((reply) => detailsIn(reply, opened)));
  }

  getMerchantList(): Observable<readonly Merchant[]> {
    return this.bank.read('payments/getMerchantDetails').pipe(map((reply) => merchantsIn(reply)));
  }

  /** A new direct debit, or other terms for one that there is. */
  instruction(request: InstructionRequest, whereToLook: string): Plan<{ readonly mandateId?: string }> {
    // The `siKey` alone chooses between the two calls. `requestFor` leaves it null for a new
    // direct debit, which goes to `setUpInstruction`; one with '7' goes to `editInstruction`.
    return this.steps
      .given(request)
      .stepUp(screen)
      .sign(functionCode, ({ beneficiaryName, ddaReferenceNo, standingInstructionAmount }) => ({
        payeeName: beneficiaryName,
        reference: ddaReferenceNo,
        amount: standingInstructionAmount,
      }))
      .request(
        (body) =>
          this.bank.call(body.siKey ? 'eddaServices/editInstruction' : 'eddaServices/setUpInstruction', {
            body,
          }),
        { whereToLook: { text: whereToLook } },
      );
  }

  /** Who takes a right back has nothing to sign. */
  decision(kind: DecisionKind, details: InstructionDetails, whereToLook: string): Plan {
    // Only the `siKey` is given to the plan, so the facts to sign come from `details` and not from
    // the argument of the callback. `isDue` is true for 'accept' and 'reactivate' and false for
    // the other three kinds.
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
        { isDue: kind === 'accept' || kind === 'reactivate' },
      )
      .request((given) => this.decisions[kind](given), {
        whereToLook: { text: whereToLook },
      });
  }
}

type Decided = Pick<Instruction, 'siKey'>;

/** A yes that lacks its proof comes as a no without a reason: the customer looks before he tries again. */
function unconfirmed(why: unknown): never {
  // Whatever comes in is thrown again. A refusal with neither `customCode` nor `errorMsg` turns
  // into NOT_CONFIRMED; one that has either, or an error that is no refusal, goes on unchanged.
  throw isRefusal(why) && !why.customCode && !why.errorMsg ? refusal({ code: 'NOT_CONFIRMED' }) : why;
}
