import { inject } from '@angular/core';
import { fillIn } from '#base/text';
import { lookUp } from '#base/words';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import type { Entry, Tap } from '#lumora/providers/calls';
import { refused } from '#lumora/providers/views';
import { type CallTime, callTimeIn, healthDeclaration, inWords } from '../shared/talk';
import { tagsOf, type Words } from './tags';
import { type Talk, TalkApi } from './talk';
import { adviceText } from '../shared/texts';
import { callBackText, text } from './texts';

interface Wish {
  /** Of the product that he wants to talk about. */
  readonly contentId?: string;
  /** As the page that has led him here calls it. */
  readonly productName?: string;
  /** From which he comes, where that matters to whoever calls. */
  readonly pageName?: string;
  /** Of the services that sell the product, where the talk belongs to its pages. */
  readonly group?: string;
  readonly talk?: Talk;
  readonly callTime?: CallTime;
  /** He has asked for it now. */
  readonly isPromised?: true;
  readonly promisedCall?: CallTime;
}

/** Somebody calls the customer, at a time that he prefers. */
export class SpeakWithUsFdm extends LumoraProviderBase {
  private readonly api = inject(TalkApi);
  private readonly text = this.texts(text);
  private readonly adviceText = this.texts(adviceText);
  private readonly callBackText = this.texts(callBackText);
  private readonly wish = this.pageRoad((): Wish => ({}));

  isOpen = () => this.wish.has('talk');
  isPromised = () => this.wish.has('isPromised');

  getTalk({ params }: Entry) {
    // Without one, he comes back to the same talk.
    const { contentId, productName, pageName, group } = params;
    if (typeof contentId === 'string')
      this.wish.begin({
        contentId,
        productName: textIn(productName),
        pageName: textIn(pageName),
        group: textIn(group),
      });
    return this.load(this.api.getTalk(this.wish.state.contentId), {
      ok: (talk) => {
        this.wish.set({ talk, callTime: undefined, isPromised: undefined, promisedCall: undefined });
        return 'found';
      },
      failed: () => 'error',
    });
  }

  title = () => this.words.title;
  sendButton = () =>
    this.wish.live(({ talk, callTime }) => ({
      text: this.words.send,
      isEnabled: callTime !== undefined || talk?.callTimes.length === 0,
    }));
  cancelButton = () => this.words.cancel;

  introduction = () =>
    this.wish.state.pageName === healthDeclaration ? this.text.Txt_TalkFirst : this.text.Txt_Talk;

  promisedCall = () =>
    this.wish.live(
      ({ talk }) =>
        talk?.promisedCall && fillIn(this.text.Txt_Promised, { time: inWords(talk.promisedCall) }),
    );

  /** The bank knows best what the call is about. Where it doesn't say, the page before this one does. */
  details = () => {
    const { about = this.wish.state.productName, phone } = this.wish.need('talk');
    return [
      { title: this.text.Lbl_About, value: about },
      { title: this.text.Lbl_Phone, value: phone },
    ];
  };

  /** Nothing where the bank leaves it to whoever calls. */
  preferredTime = () =>
    this.wish.live(({ talk, callTime }) =>
      talk?.callTimes.length ? { chosen: callTime && inWords(callTime) } : undefined,
    );

  timeOptions = () =>
    this.wish.need('talk').callTimes.map((time) => ({
      title: inWords(time),
      isChosen: time === this.wish.state.callTime,
      payload: time,
    }));

  chooseTime({ payload: callTime }: Tap<CallTime>): void {
    this.wish.set({ callTime });
  }

  sendContactForm() {
    const { contentId, pageName, callTime } = this.wish.state;
    return this.send(this.api.sendContactForm({ ...callTime, contentId, pageName }), {
      whereToLook: { text: this.text.Txt_WhereToLook },
      ok: (promised) => {
        const promisedCall = callTimeIn({ ...callTime, ...promised });
        this.wish.set({ isPromised: true, promisedCall, callTime: undefined });
        return 'promised';
      },
      failed: (why) => {
        // Somebody else may have taken his time.
        this.wish.lookAgain(this.api.getTalk(contentId), (talk) => ({
          talk,
          callTime: talk.callTimes.find(({ day, time }) => day === callTime?.day && time === callTime.time),
        }));
        return refused(why, this.text);
      },
    });
  }

  promise = () => {
    const { promisedCall: call } = this.wish.state;
    return [
      ...this.details(),
      ...(call ? [{ title: this.text.Lbl_PreferredTime, value: inWords(call) }] : []),
    ];
  };

  getInsAdviceLandingSiteCatalyst = () => this.tags.talk;
  getPrefTimeLandingSiteCatalyst = () => this.tags.times;
  getInsAdvSuccessSiteCatalyst = () => this.tags.promised;
  getPrefTimeUpdateSiteCatalyst = () => this.tags.chooseTime;
  getPrefTimeCancelSiteCatalyst = () => this.tags.keepTime;
  getDisVantSpeakCancelSiteCatalyst = () => this.tags.cancel;
  getDisVantSpeaksendFormSiteCatalyst = () => this.tags.send;

  private get tags() {
    const { group, productName, talk } = this.wish.state;
    return tagsOf(group, productName ?? talk?.about ?? '', this.words, this.commonService.dashboardName);
  }

  /** Some products have words of their own for it. */
  private get words(): Words {
    const usual = { title: this.text.Hdr_Talk, send: this.text.Btn_Send, cancel: this.text.Btn_Cancel };
    const { title, btnsub } = this.adviceText;
    const { Btn_CallBack_Option1, Btn_CallBack_Option2 } = this.callBackText;
    const own = {
      healthPlan: { ...usual, title, send: btnsub },
      incomeGuard: { ...usual, send: Btn_CallBack_Option2, cancel: Btn_CallBack_Option1 },
    };
    return lookUp(own, this.wish.state.group, usual);
  }
}

const textIn = (parameter: unknown) => (typeof parameter === 'string' ? parameter : undefined);
