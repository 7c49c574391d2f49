/*
 * Holds one visit to the shops that have a card on file. The card comes first, then its shops from
 * the bank, then the shop that was tapped; the sheets' methods need all that came before them.
 * After a change that succeeded, the list is corrected here without asking the bank again.
 */
import { inject } from '@angular/core';
import { type Observable, of } from 'rxjs';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused } from '#lumora/providers/views';
import { debitCard, shopClick } from '../tags';
import { tokensText } from '../texts';
import { type MerchantToken, MerchantTokens } from './tokens';

/** As the page before names it. */
type CardOnFile = Readonly<Record<'cardId' | 'cardName' | 'cardType', string>>;

interface Visit {
  readonly card?: CardOnFile;
  readonly tokens?: readonly MerchantToken[];
  readonly token?: MerchantToken;
}

/** Shops that have a card on file, and may charge it until its holder stops them. */
export class CardTokensFdm extends LumoraProviderBase {
  private readonly service = inject(MerchantTokens);
  private readonly text = this.texts(tokensText);
  private readonly visit = this.pageRoad((): Visit => ({}));

  hasToken = () => this.visit.has('token');
  /**
   * Until the bank has answered, tokens is undefined, and both this and hasNone are false: the
   * page claims neither shops nor their absence.
   */
  hasTokens = () => this.visit.live(({ tokens = [] }) => tokens.length > 0);
  hasNone = () => this.visit.live(({ tokens }) => tokens?.length === 0);

  /** Also for whoever tries again: the page before has named the card only once. */
  getTokens({ params }: Entry): Observable<'listed' | 'gone' | 'error'> {
    const card = 'cardId' in params ? (params as CardOnFile) : this.visit.state.card;
    if (!card) return of('gone');
    // Noted before the call, so that the card is still known when loading fails and the customer
    // tries again.
    this.visit.begin({ card });
    return this.load(this.service.getTokens(card.cardId), {
      ok: (tokens) => {
        this.visit.set({ tokens });
        return 'listed' as const;
      },
      failed: () => 'error' as const,
    });
  }

  /**
   * A shop whose state the bank doesn't tell gets no value, rather than a guess at on or off.
   */
  rows = () =>
    this.visit.live(({ tokens }) =>
      tokens?.map((token) => ({
        title: token.merchantName,
        value: token.isOn === undefined ? undefined : token.isOn ? this.text.Lbl_On : this.text.Lbl_Off,
        payload: token,
      })),
    );

  /**
   * An untold state leads to 'stop', since isStopped is true just for an explicit false.
   */
  mastercardTokenToggle({ payload: token }: Tap<MerchantToken>) {
    this.visit.set({ token });
    return isStopped(token) ? 'allow' : 'stop';
  }

  addToM4MSitecatalystToggle = ({ merchantName }: MerchantToken) =>
    shopClick(merchantName, this.visit.need('card'));

  summary = () => [{ title: this.text.Lbl_Shop, value: this.visit.need('token').merchantName }];

  openSpeedBumpTermsAndConditions(): void {
    const isDebit = this.visit.need('card').cardType === debitCard;
    const docUrl = isDebit ? this.text.Txt_PDF_Filename_Debit : this.text.Txt_PDF_Filename;
    this.openPdf({ docTitle: this.text.Txt_TollwayReg_TNC_Header, docUrl }, this.text);
  }

  /**
   * What is sent as isOn is whether the shop is stopped now: false sends true, while true or
   * untold sends false.
   */
  mastercardSpeedbump() {
    const [card, token] = [this.visit.need('card'), this.visit.need('token')];
    return this.send(this.service.turn(card.cardId, token.merchantId, isStopped(token)), {
      stepUp: 'merchantToken',
      whereToLook: { text: this.text.Txt_WhereToLook },
      ok: () => {
        // The shop is found by identity, which works because the row's payload is the very object
        // in the list. Copying tokens in rows would leave the list unchanged here.
        const tokens = this.visit
          .need('tokens')
          .map((one) => (one === token ? { ...one, isOn: isStopped(one) } : one));
        this.visit.set({ tokens });
        return 'turned';
      },
      failed: (why) => refused(why, this.text, this.text.Txt_Failed),
      // The list is opened with the card again, so its entry finds a cardId in the params.
      unknown: () => ({ key: 'unknown', args: card }),
    });
  }
}

/** Any other shop that has the card on file can still be stopped. */
const isStopped = ({ isOn }: MerchantToken): boolean => isOn === false;
