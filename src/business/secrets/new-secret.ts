import { hmac } from '@noble/hashes/hmac.js';
import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, randomBytes, utf8ToBytes } from '@noble/hashes/utils.js';
import { defer, type ObservableInput, Subject, takeUntil } from 'rxjs';
import { during } from '#core/session/during';
import type { Tap } from '#lumora/providers/calls';
import { PageRoad } from '#lumora/providers/page-road';
import { secretView } from '#lumora/providers/views';

interface Kind<Sealed> {
  readonly isFit: (secret: string) => boolean;
  /** Encrypts it for the bank. */
  readonly seal: (secret: string) => ObservableInput<Sealed>;
  readonly isNumeric?: boolean;
  /** The rules under the first field. What is wrong with it, with the second, and where the secret can't be encrypted. */
  readonly words: () => Readonly<Record<'rules' | 'unfit' | 'differs' | 'unsealed', string>>;
}

interface Typed<Sealed> {
  /** Missing while the two fields don't hold the same fit secret. */
  readonly sealed?: Sealed;
  readonly first?: string;
  readonly second?: string;
  readonly firstError?: string;
  readonly secondError?: string;
}

/**
 * A new PIN or password that the customer types twice: its fields for a provider's pages. The clear text stands in
 * these alone. What is kept is a digest of either, by which the repetition is known, and the encrypted secret.
 */
export class NewSecret<Sealed> {
  private readonly key = randomBytes(32);
  private readonly typed = new PageRoad((): Typed<Sealed> => ({}));
  private readonly changes = new Subject<void>();

  constructor(private readonly kind: Kind<Sealed>) {}

  /** A secret that is forgotten goes from the fields, too. */
  readonly firstField = () => {
    const hint = this.kind.words().rules;
    return this.typed.live(({ first, firstError: error }) =>
      secretView({ ...this.kind, hint, error, isWiped: first === undefined }),
    );
  };

  readonly secondField = () =>
    this.typed.live(({ second, secondError: error }) =>
      secretView({ ...this.kind, error, isWiped: second === undefined }),
    );

  readonly isReady = () => this.typed.has('sealed');

  readonly typeFirst = ({ payload: secret }: Tap<string>): void => {
    this.take(secret, { first: this.digest(secret), firstError: undefined });
  };

  readonly typeSecond = ({ payload: secret }: Tap<string>): void => {
    this.take(secret, { second: this.digest(secret) });
  };

  readonly leaveFirst = ({ payload: secret }: Tap<string>): void => {
    if (secret && !this.kind.isFit(secret)) this.typed.set({ firstError: this.kind.words().unfit });
  };

  readonly leaveSecond = ({ payload: secret }: Tap<string>): void => {
    const { first, second } = this.typed.state;
    if (secret && first !== second) this.typed.set({ secondError: this.kind.words().differs });
  };

  get sealed(): Sealed & {} {
    return this.typed.need('sealed');
  }

  forget(): void {
    this.changes.next();
    this.typed.begin();
  }

  private take(secret: string, change: Typed<Sealed>): void {
    this.changes.next();
    this.typed.set({ ...change, sealed: undefined, secondError: undefined });
    const { first, second } = this.typed.state;
    if (first !== second || !this.kind.isFit(secret)) return;
    defer(() => this.kind.seal(secret))
      .pipe(takeUntil(this.changes), during(this.typed.scope))
      .subscribe({
        next: (sealed) => this.typed.set({ sealed }),
        error: () => this.typed.set({ secondError: this.kind.words().unsealed }),
      });
  }

  private digest(secret: string): string {
    return bytesToHex(hmac(sha256, this.key, utf8ToBytes(secret)));
  }
}
