import { DestroyRef, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { catchError, firstValueFrom, forkJoin, of, Subject, switchMap } from 'rxjs';
import {
  type Alert,
  type AlertGroup,
  PushNotificationService,
  type PushReply,
} from '#core/push/push-notification-service';
import { type Plan, screenSubmission, type Submission } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { changesBetween, withAlert, withGroup } from './alerts';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** Customers can hear of the bank's offers. */
    isStaticPushAlertEnabled?: boolean;
  }
}

type Groups = readonly AlertGroup[];

/** What the customer can change: whether messages come at all, which alerts do, and whether offers do. */
export type Change = 'turning' | 'saving' | 'posting';

/**
 * Whether this phone gets push messages, and which, for the one screen that provides it. After each change the bank
 * is asked how things stand: that is what shows, whatever has become of the change.
 */
@Injectable()
export class PushSettings {
  private readonly push = inject(PushNotificationService);
  private readonly store = inject(AppStore);
  private readonly questions = new Subject<Groups | undefined>();
  private readonly submissions: Readonly<Record<Change, Submission>> = {
    turning: screenSubmission(),
    saving: screenSubmission(),
    posting: screenSubmission(),
  };
  private readonly hasOffers =
    this.store.getGlobalConfig().functionsEligible.isStaticPushAlertEnabled === true;

  /** From the tap until the bank has said how things stand then. */
  work?: 'looking' | Change = 'looking';
  /** The bank does not say how things stand. */
  hasFailed = false;
  /** What could not be changed, with the bank's reason if it gave one. */
  refusal?: { readonly change: Change; readonly why: string };
  isSaved = false;

  isOn = false;
  /** Nothing until the bank has said so. */
  alertsOrgData?: Groups;
  /** The alerts as the customer wants them. */
  alertsData: Groups = [];
  /** What he has chosen, while the bank does not say what has become of it. */
  private unsettled?: Groups;
  /** What the switches show: ahead of the bank while it is asked. */
  toggleSwitch = false;
  /** Nothing while nobody knows. */
  staticAlertState?: boolean;

  constructor() {
    // Whoever has led here may have asked already.
    let handed = this.push.manageAlertResponse;
    inject(DestroyRef).onDestroy(() => (this.push.manageAlertResponse = undefined));
    this.questions
      .pipe(
        switchMap((wanted) => {
          const known = handed;
          handed = undefined;
          return forkJoin({
            reply: known ? of(known) : this.push.getStatus().pipe(catchError(() => of(null))),
            hasOffers: this.getManageStaticAlertResponse(),
            wanted: of(wanted),
          });
        }),
        takeUntilDestroyed(),
      )
      .subscribe(({ reply, hasOffers, wanted }) => this.take(reply, hasOffers, wanted));
    this.look();
  }

  /** The bank leaves out which alerts there are. */
  get lacksAlerts(): boolean {
    return this.isOn && !this.push.manageAlertResponse?.alerts;
  }

  get disableSaveBtn(): boolean {
    return Object.values(this.changes).every((text) => text === '');
  }

  /** The phone can't be reached any longer, though it has had messages: only installing the app anew helps. */
  get needsNewInstallation(): boolean {
    return (
      this.store.getCustStore('IsAllowInboxMessageDisplay') === true &&
      this.store.getCustStore('IsDeviceAvailableForPSN') !== true &&
      (this.store.getCustStore('PN.InboxCount') ?? 0) > 0
    );
  }

  /** What is given stays as the customer's choice, also when the bank has to be asked again. */
  look(wanted = this.unsettled): void {
    this.work ??= 'looking';
    this.questions.next(wanted);
  }

  changeAlert(id: string, change: Partial<Alert>): void {
    this.isSaved = false;
    this.alertsData = withAlert(this.alertsData, id, change);
  }

  changeGroup({ alertGroup }: AlertGroup, isOn: boolean): void {
    this.isSaved = false;
    this.alertsData = withGroup(this.alertsData, this.alertsOrgData ?? [], alertGroup, isOn);
  }

  /** The bank's offers come with the messages. */
  async enableToggle(): Promise<void> {
    this.begin('turning');
    this.toggleSwitch = true;
    if (await this.send('turning', this.push.enableNotification())) await this.postOffers(true);
    this.look();
  }

  async disableToggle(): Promise<void> {
    this.begin('turning');
    this.toggleSwitch = false;
    await this.postOffers(false);
    await this.send('turning', this.push.disableNotification(this.key));
    this.look();
  }

  async managepostStaticAlertData(isWanted: boolean): Promise<void> {
    this.begin('posting');
    await this.postOffers(isWanted);
    this.look(this.alertsData);
  }

  async save(): Promise<void> {
    this.begin('saving');
    const { alertsData } = this;
    this.isSaved = await this.send('saving', this.push.manageAlerts(this.key, this.changes));
    this.look(this.isSaved ? undefined : alertsData);
  }

  private get changes() {
    return changesBetween(this.alertsOrgData ?? [], this.alertsData);
  }

  private get key(): string {
    return this.push.manageAlertResponse?.fek ?? '';
  }

  private begin(work: Change): void {
    this.work = work;
    this.refusal = undefined;
    this.isSaved = false;
  }

  /** What is agreed holds, whether the bank repeats it or not. */
  private async postOffers(areWanted: boolean): Promise<void> {
    if (!this.hasOffers) return;
    this.staticAlertState = areWanted;
    const isAgreed = await this.send('posting', this.push.postStaticAlertData(areWanted));
    if (!isAgreed) this.staticAlertState = undefined;
  }

  /** Whether the bank has said yes. */
  private async send(change: Change, plan: Plan): Promise<boolean> {
    const outcomes = this.submissions[change].send(plan);
    const outcome = await firstValueFrom(outcomes, { defaultValue: { kind: 'left' } as const });
    if (outcome.kind === 'refused') this.refusal = { change, why: outcome.why.customMessage };
    return outcome.kind === 'done';
  }

  private getManageStaticAlertResponse() {
    if (!this.hasOffers) return of(undefined);
    return this.push.getStaticAlertData().pipe(catchError(() => of(undefined)));
  }

  private take(reply: PushReply | null, hasOffers: boolean | undefined, wanted?: Groups): void {
    this.work = undefined;
    const status = this.push.analyzeResponse(reply);
    this.hasFailed = status === 'ERR_WENT_WRONG';
    this.unsettled = this.hasFailed ? wanted : undefined;
    if (!reply || this.hasFailed) return;
    for (const submission of Object.values(this.submissions)) submission.renew();
    if (status === 'PN_REINSTALL_APP') {
      this.store.addCustStore('IsAllowInboxMessageDisplay', true);
      this.store.addCustStore('IsDeviceAvailableForPSN', false);
    }
    this.push.manageAlertResponse = reply;
    this.isOn = this.toggleSwitch = status === 'PN_ENABLED';
    this.alertsOrgData = reply.alerts ?? [];
    // He may have gone on choosing while the bank was asked.
    if (!wanted) this.alertsData = this.alertsOrgData;
    this.staticAlertState = hasOffers ?? this.staticAlertState;
  }
}
