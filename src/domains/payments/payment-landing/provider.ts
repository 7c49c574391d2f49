/*
 * Supplies the payment landing with the bank's notices and the ways to pay that this market
 * offers. Notices are built from the market's rules and texts at each reading and split by length
 * into two lists. Only the long one that was tapped is kept in the page state, for the notice page
 * to read.
 */
import { inject } from '@angular/core';
import { FeatureLinks } from '#business/feature-links';
import { KtHelperService } from '#core/to-legacy/kt-helper-service';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { offeredEntries, paymentbannerlength } from './entries';
import { text } from './texts';

interface Notice {
  readonly title: string;
  readonly text: string;
}

/** All ways to pay, and the bank's notices about them. */
export class PaymentLandingFdm extends LumoraProviderBase {
  private readonly features = inject(FeatureLinks);
  private readonly legacy = inject(KtHelperService);
  private readonly text = this.texts(text);
  private readonly read = this.pageRoad((): { readonly notice?: Notice } => ({}));

  /** Short ones stand there whole. */
  shortNotices = () =>
    this.notices
      .filter(({ text }) => !isLong(text))
      .map(({ title, text }) => ({ title, note: text, imageIcon: 'c-info' }));

  longNotices = () =>
    this.notices
      .filter(({ text }) => isLong(text))
      .map((notice) => ({ title: notice.title, imageIcon: 'c-info', payload: notice }));

  getNoticePage({ payload: notice }: Tap<Notice>): void {
    this.read.set({ notice });
  }

  hasNotice = () => this.read.has('notice');
  noticeTitle = () => this.read.need('notice').title;
  noticeText = () => this.read.need('notice').text;

  async entries() {
    const offered = await offeredEntries(this.features);
    // A heading goes to the first entry of each run of a group: send, send, pay gives heading,
    // none, heading. The first entry has no predecessor and so gets one. This relies on entries of
    // a group standing together.
    return offered.map(({ entry, link }, index) => ({
      title: this.text[entry.link],
      imageIcon: entry.icon,
      sectionTitle:
        entry.group === offered[index - 1]?.entry.group ? undefined : this.text[`Hdr_${entry.group}`],
      payload: link,
    }));
  }

  hasLegacyPages = () => this.legacy.hasLegacyPages;

  clickSettingsSubMenuItem({ payload: link }: Tap<string>): Promise<void> {
    return this.features.open(link);
  }

  private get notices(): readonly Notice[] {
    return (this.lumoraRules.paymentBanners ?? []).flatMap((ending) => {
      // The ending completes both text names. A banner that lacks either text is dropped, not
      // shown half empty.
      const [title, text] = ['Lbl_Pmt100_BannerHeader', 'Txt_Pmt100_BannerText'].map((name): unknown =>
        Reflect.get(this.text, name + ending),
      );
      return typeof title === 'string' && typeof text === 'string' ? { title, text } : [];
    });
  }
}

/**
 * A text of exactly 90 characters still counts as short.
 */
const isLong = (text: string): boolean => text.length > paymentbannerlength;
