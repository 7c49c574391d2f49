import {
  Component,
  EventEmitter,
  Input,
  type OnDestroy,
  type OnInit,
  Output,
  ViewChild,
} from '@angular/core';
import { CodeBoxes } from './code-boxes';

/** A one-time code that came by message: the phone offers to fill it in. */
@Component({
  selector: 'zorv-otp-autofill',
  imports: [CodeBoxes],
  template: `
    <code-boxes
      [length]="pinLength"
      [value]="value"
      [label]="labelText"
      [spokenLabel]="labelAccessibilityText"
      [error]="errorText"
      [errorTitle]="errorTextTitle"
      [news]="news"
      [isBusy]="isBusy"
      (valueChange)="value = $event; valueChange.emit($event)"
      (complete)="onPinEntry.emit($event)"
    />
  `,
})
export class OtpAutofill implements OnInit, OnDestroy {
  private readonly reading = new AbortController();

  @Input() pinLength = 6;
  /** Bind it both ways, and the empty text empties the boxes. */
  @Input() value = '';
  @Input() labelText = '';
  @Input() labelAccessibilityText = '';
  @Input() errorText = '';
  @Input() errorTextTitle = '';
  /** "ios" offers the code above its keyboard by itself; "android" has to be asked for it. */
  @Input() deviceType = '';
  /** What there is to say besides errors. */
  @Input() news = '';
  /** The code is on its way. */
  @Input() isBusy = false;
  @Output() readonly valueChange = new EventEmitter<string>();
  /** The code is complete. */
  @Output() readonly onPinEntry = new EventEmitter<string>();

  @ViewChild(CodeBoxes, { static: true }) private readonly boxes!: CodeBoxes;

  ngOnInit(): void {
    if (this.deviceType.toLowerCase() !== 'android' || !('OTPCredential' in window)) return;
    const request = { otp: { transport: ['sms'] }, signal: this.reading.signal };
    navigator.credentials.get(request).then(
      (message) => message && 'code' in message && this.boxes.take(String(message.code)),
      // The customer may still type it.
      () => {},
    );
  }

  ngOnDestroy(): void {
    this.reading.abort();
  }
}
