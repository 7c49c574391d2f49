import { Directive, ElementRef, inject, Input, Pipe, type PipeTransform } from '@angular/core';
import { type Markup, type MarkupList, safeMarkup, showIn, type TextOrMarkup } from '#base/markup';

/** The one way to show markup: `<p [markup]="texts.Txt_Terms | safeMarkup">`. A string is shown as text. */
@Directive({ selector: '[markup]' })
export class ShowMarkup {
  private readonly element = inject<ElementRef<Element>>(ElementRef).nativeElement;

  @Input() set markup(content: TextOrMarkup | null | undefined) {
    showIn(this.element, content ?? '');
  }
}

/** Says that a text holds markup. An empty text stays one, so that controls can tell. */
@Pipe({ name: 'safeMarkup' })
export class SafeMarkup implements PipeTransform {
  transform(text: string | null | undefined, list?: MarkupList): Markup | '' {
    return text ? safeMarkup(text, list) : '';
  }
}
