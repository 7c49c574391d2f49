import { Pipe, type PipeTransform } from '@angular/core';
import { type Markup, safeMarkup } from '#base/markup';

/** For `[markup]`: the formatting of the market's content stays, and all that could run is gone. */
@Pipe({ name: 'lumoraUiuxSafeHtml' })
export class SafeHtml implements PipeTransform {
  transform(markup: string | number | undefined): Markup {
    return safeMarkup(String(markup ?? ''), 'content');
  }
}
