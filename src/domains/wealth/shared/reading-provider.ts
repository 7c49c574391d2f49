import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';

/** For pages that lead on once the customer says that he has read something. Each visit asks anew, also on the way back. */
export abstract class ReadingProvider extends LumoraProviderBase {
  private readonly reading = this.flow(() => ({ hasRead: false }));

  hasRead = () => this.reading.live(({ hasRead }) => hasRead);

  acknowledge({ payload: { checked: hasRead } }: Tap<{ readonly checked: boolean }>): void {
    this.reading.set({ hasRead });
  }

  forgetReading(): void {
    this.reading.set({ hasRead: false });
  }

  protected readingConsent(text: string) {
    return this.reading.live(({ hasRead: checked }) => ({ text, checkboxInputs: { checked } }));
  }
}
