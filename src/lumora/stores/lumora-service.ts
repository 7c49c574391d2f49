import { Injectable, signal } from '@angular/core';
import { BehaviorSubject, Subject } from 'rxjs';
import { perSession } from '#base/session';
import type { SharedValues } from './values';

export interface ToastRequest {
  readonly message: string;
  readonly pos?: 'top' | 'bottom';
  /** Milliseconds. */
  readonly duration?: number;
  readonly variation?: 'negative' | 'positive' | 'news';
  /** What screen readers say, and for how many milliseconds. */
  readonly srMessage?: string;
  readonly srDuration?: number;
  /** Pixels from what stands at its edge of the page. */
  readonly offset?: number;
  readonly col?: 'right' | 'center';
}

export type Toast = ToastRequest & Required<Pick<ToastRequest, 'duration' | 'variation'>>;

/** Holds one key's value, and tells of each new one. */
export type Holder<Key extends keyof SharedValues> = BehaviorSubject<SharedValues[Key] | undefined>;

/** What the providers of design-system pages remember for one another, by reference and until the sign-off. */
@Injectable({ providedIn: 'root' })
export class LumoraService {
  private readonly holders = perSession(() => new Map<keyof SharedValues, unknown>());
  private readonly waits = perSession(() => signal(0));

  /** The toast host listens. */
  readonly toasts = new Subject<Toast>();

  /** Every key has its holder, whether or not it has a value: nobody has to be first. */
  getSubject<Key extends keyof SharedValues>(key: Key): Holder<Key> {
    const holders = this.holders();
    if (!holders.has(key)) holders.set(key, new BehaviorSubject(undefined));
    return holders.get(key) as Holder<Key>;
  }

  getValue<Key extends keyof SharedValues>(key: Key): SharedValues[Key] | undefined {
    return this.getSubject(key).value;
  }

  setValue<Key extends keyof SharedValues>(key: Key, value: SharedValues[Key] | undefined): void {
    this.getSubject(key).next(value);
  }

  clearValue(key: keyof SharedValues): void {
    this.setValue(key, undefined);
  }

  showToastMessage({ duration = 5000, variation = 'negative', ...toast }: ToastRequest): void {
    this.toasts.next({ ...toast, duration, variation });
  }

  /** The spinner shows until all who asked for it have hidden it. */
  get isLoading(): boolean {
    return this.waits()() > 0;
  }

  showLoadingSpinner(): void {
    this.waits().update((count) => count + 1);
  }

  hideLoadingSpinner(): void {
    this.waits().update((count) => Math.max(0, count - 1));
  }
}
