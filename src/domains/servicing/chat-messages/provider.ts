/*
 * Gives the pages their chat status and carries out the change. Every reply passes through take,
 * which keeps it on the page road; the number and both entry checks read it from there, so a
 * status must have been loaded before number is used.
 */
import { inject } from '@angular/core';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused } from '#lumora/providers/views';
import { ChatMessages, type ChatStatus } from './messages';
import { text } from './texts';

export class ChatMessagesFdm extends LumoraProviderBase {
  private readonly messages = inject(ChatMessages);
  private readonly text = this.texts(text);
  private readonly road = this.pageRoad((): { readonly status?: ChatStatus } => ({}));

  /** Where the bank doesn't say how things stand, the customer can have it either way. */
  getStatus() {
    return this.load(this.messages.getStatus(), {
      ok: (status) => {
        // Kept even when the flag is missing, since the page still shows the number. For a missing
        // flag take says "optedOut", hence the check below.
        const now = this.take(status);
        return status.isOptedIn === undefined ? 'untold' : now;
      },
    });
  }

  isOptedIn = () => this.road.live(({ status }) => status?.isOptedIn === true);
  /**
   * Compared with false itself: an unknown status is neither in nor out.
   */
  isOptedOut = () => this.road.live(({ status }) => status?.isOptedIn === false);

  number = () => [{ title: this.text.Lbl_Number, value: this.road.need('status').phoneNumber }];

  optIn = () => this.change(true);
  optOut = () => this.change(false);

  /**
   * There is no "untold" here, as setOptedIn falls back on the wish where the reply is silent.
   */
  private change(isWanted: boolean) {
    return this.send(this.messages.setOptedIn(isWanted), {
      ok: (status) => this.take(status),
      failed: (why) => refused(why, this.text, this.text.Txt_Failed),
    });
  }

  private take(status: ChatStatus): 'optedIn' | 'optedOut' {
    this.road.begin({ status });
    return status.isOptedIn ? 'optedIn' : 'optedOut';
  }
}
