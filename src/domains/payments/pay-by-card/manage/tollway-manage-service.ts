import { BankService } from '#core/calls/bank-service';
import { inject, Injectable } from '@angular/core';
import { expand, finalize, first, map, type Observable, of, tap } from 'rxjs';
import { LoggerService } from '#core/analytics/loggers';
import { listed } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import type { Enrolment, EnrolmentPage, InquiryType } from '../enrolments';
import { enrolmentIn } from '../readers';

/** The bank's side of what is paid by card. What it has told is kept until something changes. */
@Injectable({ providedIn: 'root' })
export class TollwayManageService {
  private readonly bank = inject(BankService);
  private readonly store = inject(AppStore);
  private readonly steps = inject(Steps);
  private readonly logger = inject(LoggerService);

  /** As far as they are known, at least the first page. */
  getCreditCardPaymentEnrollmentList(inquiryType: InquiryType): Observable<EnrolmentPage> {
    const known = this.known(inquiryType);
    return known ? of(known) : this.fetch(inquiryType);
  }

  /** With the next page, all that are known then. */
  getMoreCreditCardPaymentEnrollmentList(inquiryType: InquiryType): Observable<EnrolmentPage> {
    return this.fetch(inquiryType, this.known(inquiryType));
  }

  /** From the pages that are known, or else from the first that has it. */
  getCreditCardPaymentEnrollmentDetails(reference: string, inquiryType: InquiryType): Observable<Enrolment> {
    const find = ({ enrollments }: EnrolmentPage) =>
      enrollments.find(({ enrollmentReferenceNumber }) => enrollmentReferenceNumber === reference);
    return this.getCreditCardPaymentEnrollmentList(inquiryType).pipe(
      expand((page) =>
        find(page) || !page.nextStartIndex ? [] : this.getMoreCreditCardPaymentEnrollmentList(inquiryType),
      ),
      map(find),
      first((enrolment) => enrolment !== undefined),
    );
  }

  /** From the request on, the lists are to be asked for anew: by whoever doesn't wait for its end, too. */
  cancellation({ enrollmentReferenceNumber }: Enrolment, whereToLook: string): Plan {
    return this.steps
      .given({ enrollmentReferenceNumber })
      .stepUp('TollwayManage600')
      .request(
        (request) => {
          this.forget();
          return this.bank
            .call('payments/creditCardPaymentEnrollmentCancellation', { body: request })
            .pipe(finalize(() => this.forget()));
        },
        { whereToLook: { text: whereToLook } },
      );
  }

  /** The customer has turned away. Nobody waits for the answer. */
  dropOffEvent(): void {
    const body = {
      screenId: 'tollwaymanage100',
      eventType: 'TollwayDropOff',
      businessFunctionId: 'TOLLWAYDropOff',
      functionId: 'TOLLWAYDropOff',
      subFunctionId: '',
    };
    this.bank.call('uvro/customerEventTriggering', { body }).subscribe({
      error: (error: unknown) => this.logger.error('dropOffEvent()', error),
    });
  }

  private forget(): void {
    this.store.addCustStore('tollwayManagePaymentEnrollmentList');
  }

  private known(inquiryType: InquiryType): EnrolmentPage | undefined {
    return this.store.getCustStore('tollwayManagePaymentEnrollmentList')?.[inquiryType];
  }

  private fetch(inquiryType: InquiryType, before?: EnrolmentPage): Observable<EnrolmentPage> {
    const query = { inquiryType, nextStartIndex: before?.nextStartIndex };
    return this.bank.call('payments/creditCardPaymentEnrollmentList', { query }).pipe(
      map(({ enrollments, nextStartIndex: next }) => ({
        enrollments: [
          ...(before?.enrollments ?? []),
          ...listed('enrollmentReferenceNumber', enrollments).map(enrolmentIn),
        ],
        // An index that comes again would bring the same page for ever.
        nextStartIndex: next === before?.nextStartIndex ? undefined : next,
      })),
      tap((page) => {
        const all = this.store.getCustStore('tollwayManagePaymentEnrollmentList');
        this.store.addCustStore('tollwayManagePaymentEnrollmentList', { ...all, [inquiryType]: page });
      }),
    );
  }
}
