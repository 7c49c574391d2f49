import { inject, Injectable } from '@angular/core';
import { catchError, defer, EMPTY, finalize, from, type Observable, of, switchMap } from 'rxjs';
import { bytesToBase64 } from '#base/crypto/base64';
import type { PickedDocument } from '#bridge/families/uploads';
import { BridgeService } from '#core/bridge/bridge-service';
import { Lasts } from '#core/session/lasts';
import { AppStore } from '#core/stores/app-store';
import { pickFiles } from '#lumora/engine/pick-files';

/** As the bank takes it. */
export interface ChosenDocument {
  /** Empty where the phone does not know it. */
  readonly documentName: string;
  readonly documentBase64String: string;
  /** Kilobytes. */
  readonly documentSize: number;
}

/** What is said of a document that can't be taken, where the phone doesn't say it. */
interface Reasons {
  readonly tooLarge: string;
  readonly unreadable: string;
}

/** Where customers choose a document for the bank: in the phone's own picker, or in a browser among their files. */
@Injectable({ providedIn: 'root' })
export class DocumentPicker {
  private readonly phone = inject(BridgeService);
  private readonly store = inject(AppStore);
  @Lasts('page') private isPhonePicking = false;

  /** One of at most so many kilobytes. Ends without a value when the customer takes none, and never fails. */
  pick(allowance: number, reasons: Reasons): Observable<ChosenDocument | { readonly error: string }> {
    return defer(() => {
      if (this.store.getGlobalConfig().getIsThick()) return this.pickOnPhone(allowance);
      return pickFiles('application/pdf,image/*').pipe(
        switchMap(({ files: [file] }) => (file ? from(pickedIn(file, allowance, reasons)) : EMPTY)),
      );
    }).pipe(
      switchMap(({ documentErrorMessage, documentSize = '0.0', documentBase64String, documentName }) => {
        if (documentErrorMessage) return of({ error: documentErrorMessage });
        if (documentSize === '0.0' || !documentBase64String) return EMPTY;
        return of({
          documentName: typeof documentName === 'string' ? documentName : '',
          documentBase64String,
          documentSize: Number(documentSize),
        });
      }),
      catchError(() => of({ error: reasons.unreadable })),
    );
  }

  /** One at a time: the second of two quick taps comes before the picker does. */
  private pickOnPhone(allowance: number): Observable<PickedDocument> {
    if (this.isPhonePicking) return EMPTY;
    this.isPhonePicking = true;
    return this.phone.uploadDoc(allowance).pipe(finalize(() => (this.isPhonePicking = false)));
  }
}

/** A browser's file as the phone would hand it over. */
async function pickedIn(file: File, allowance: number, { tooLarge }: Reasons): Promise<PickedDocument> {
  // Rounded up: only an empty file has the size 0.0.
  const kilobytes = Math.ceil(file.size / 102.4) / 10;
  if (kilobytes > allowance) return { documentErrorMessage: tooLarge };
  return {
    documentName: file.name,
    documentSize: kilobytes.toFixed(1),
    documentBase64String: bytesToBase64(new Uint8Array(await file.arrayBuffer())),
  };
}
