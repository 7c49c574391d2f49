/*
 * Keeps the report of one lost card and turns it into rows, details and outcomes for the pages.
 * Loading the list begins the report, a tap adds the card, and the block needs both. A refusal
 * along the way is stored as a message, which the error pages show.
 */
import { inject } from '@angular/core';
import type { FormReply } from '#base/flow';
import { accountLabel, joined } from '#base/text';
import { NotificationService } from '#core/step-up/notification-service';
import { lumoraNotificationCodes as codes } from '#core/step-up/notifications';
import { Submission } from '#core/step-up/submission';
import type { Tap } from '#lumora/providers/calls';
import { callUs } from '#business/call-us';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { type CardList, isCardList, type LostCard, LostCardReports, withoutSpan } from './report-lost';
import { text, unavailableText } from './texts';

/**
 * Fills up in the order of the visit: the submission is there from the start, the list comes with
 * the load, the card with the tap.
 */
interface Report {
  readonly block: Submission<FormReply>;
  readonly list?: CardList;
  readonly card?: LostCard;
  /** What the bank has said of its last refusal. */
  readonly error?: string;
}

export class ReportLostTWFdm extends LumoraProviderBase {
  private readonly reports = inject(LostCardReports);
  private readonly bus = inject(NotificationService);
  private readonly text = this.texts(text);
  private readonly unavailableText = this.texts(unavailableText);
  private readonly report = this.pageRoad((scope): Report => ({ block: new Submission(scope) }));

  isHindered = () => this.report.has('error');
  hasCard = () => this.report.has('card');
  /**
   * Reads the same submission that confirmCardToReport passes as `once`, so it turns true through
   * that sending alone.
   */
  isBlocked = () => this.report.live(({ block }) => block.isDone);

  /**
   * The report begins before the load, so the list or the error that follows is stored in the new
   * one.
   */
  getTWCardList() {
    this.report.begin();
    return this.load(this.reports.repotlostloadTw(), {
      ok: (list) => {
        // A reply can arrive without failing and still not be the list, when the flow has gone to
        // another step. Its errorMsg is then kept and the outcome is 'error'.
        if (!isCardList(list)) return this.noteError(list.errorMsg);
        this.report.set({ list });
        return 'success' as const;
      },
      failed: (why) => this.noteError(why.customMessage),
    });
  }

  /**
   * Gives nothing until the list is stored. Each row carries its whole card as payload, which
   * choose gets back on a tap.
   */
  cardRows() {
    return this.report.state.list?.cards.map((card) => ({
      title: card.cardName,
      value: card.cardNumber,
      note: accountLabel(card),
      payload: card,
    }));
  }

  choose({ payload: card }: Tap<LostCard>): void {
    this.report.set({ card });
  }

  summary() {
    const card = this.report.need('card');
    return [
      { title: this.text.Lbl_Card, value: joined(' ', card.cardName, card.cardNumber) },
      { title: this.text.Lbl_Account, value: accountLabel(card) },
    ];
  }

  /**
   * Needs the card and the list. The list goes along because the bank's next step is built on that
   * reply.
   */
  confirmCardToReport() {
    const [card, list] = [this.report.need('card'), this.report.need('list')];
    const plan = this.reports.repotlostConfirmTw(card, list, this.text.Txt_WhereToLook);
    return this.send(plan, {
      once: this.report.state.block,
      ok: () => 'success',
      failed: (why) => this.noteError(why.customMessage),
    });
  }

  /**
   * An empty message has to give way to the general text too, which is why this uses || and not
   * ??: noteError stores '' when the bank gave no reason.
   */
  getServiceUnavailableError(): string {
    return this.report.state.error || this.unavailableText.Lbl_loststolen_service_unavailable_content;
  }

  /** Whoever has the card may have more of the customer's things: this visit ends. */
  getLostStolenLogoutButtonEvent(): void {
    this.bus.notify({ ...codes.LUMORA, code: codes.LOGOFF, message: 'Logoff from Lumora' });
  }

  callLine = () => callUs(this.unavailableText.Txt_Call);
  /** The list may lack the card that is lost. */
  callIfMissing = () => callUs(this.text.Txt_Missing);

  /**
   * Stores the message and returns the outcome in one go, so callers can return its result
   * directly. "<span>Try later</span>" is kept as "Try later".
   */
  private noteError(message = ''): 'error' {
    this.report.set({ error: withoutSpan(message) });
    return 'error';
  }
}
