import { Injectable } from '@angular/core';
import { type Observable, Subject } from 'rxjs';

/** Code, message and category together say what happened: a code alone stands for several things. */
export interface Notification {
  readonly code: number;
  readonly message: string | null;
  readonly category: string;
  readonly extras?: unknown;
}

/** Screens, services and providers tell one another what happened. Who comes late hears nothing of it. */
@Injectable({ providedIn: 'root' })
export class NotificationService {
  private readonly records = new Subject<Notification>();

  readonly notificationObservable: Observable<Notification> = this.records.asObservable();

  notify(record: Notification): void {
    this.records.next(record);
  }
}
