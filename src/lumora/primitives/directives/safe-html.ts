import { Pipe, type PipeTransform } from '@angular/core';
import { safeMarkup } from '#base/markup';

/** For `[innerHTML]`: formatting stays, and all that could run is gone. */
@Pipe({ name: 'lumoraUiuxSafeHtml' })
export class SafeHtml implements PipeTransform {
  transform(markup: string | number | undefined): string {
    return safeMarkup(String(markup ?? ''));
  }
}
