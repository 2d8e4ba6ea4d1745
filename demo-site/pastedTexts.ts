/**
 * Holds HTML as it arrives when a text is pasted from Word or an e-mail program, with fixed
 * colours, fixed widths, Word's own tags and links with and without a protocol. The text that
 * needs a picture is a function, as only the caller knows the URL; the others are constants. The
 * Word texts share this style, which goes into a double-quoted attribute, so the font name must
 * keep its single quotes. The amounts in the cashback table follow its text: 5% of 1,000,000 is
 * 50,000, while 5% of 50,000,000 would be 2,500,000 and is held at 2,000,000.
 */
const black = "font-size:12.0pt;font-family:'Times New Roman',serif;color:black;mso-color-alt:windowtext";

/** Some programs insert non-breaking spaces between all words. */
const insertNonBreakingSpaces = (text: string) => text.replaceAll(" ", "&nbsp;");

/**
 * Text pasted from Word, with the markup that Word adds. `picture` is the URL of an image. The markup enlarges the
 * image far beyond its real size.
 */
export const createConditionsFromWord = (picture: string) => `
<style>p.MsoNormal { margin: 0 0 8pt; color: black } span.Term { color: #1F3864 }</style>
<p class=MsoNormal align=center><b><span style="${black}">Cashback of the live tables</span></b><o:p></o:p></p>
<p class=MsoNormal><a href="#_Toc2"><span style="color:#0563C1">How to claim it</span></a></p>
<p class=MsoNormal><span style="${black};background:white">Every Monday you get back 5% of what you lost at the live tables in the week before, IDR 2,000,000 at most.</span></p>
<p class=MsoNormal>${insertNonBreakingSpaces("It counts from the first bet on, for all members whose account was opened before the first of the month.")}</p>
<p class=MsoNormal><span style="background:yellow;mso-highlight:yellow">Claim it before Tuesday, 12:00: later it is lost.</span></p>
<p><img width=4000 height=1000 style="width:3000pt;height:750pt" src="${picture}" alt="Cashback"></p>
<table class=MsoTableGrid border=1 cellspacing=0 cellpadding=4 width=623 style="width:467.5pt;border-collapse:collapse"><tr style="height:15pt">
<td width=312 bgcolor="#FFC000"><p class=MsoNormal>Lost in the week</p></td><td width=311 style="background:#1F3864"><font color="#FFFFFF">Cashback</font></td></tr>
<tr><td>IDR 1,000,000</td><td><span class=Term>IDR 50,000</span></td></tr>
<tr><td style="background:white">IDR 50,000,000</td><td style="background:#D9E2F3;color:windowtext">IDR 2,000,000</td></tr></table>
<p class=MsoNormal><a name="_Toc2"></a><b><span style="${black}">How to claim it</span></b></p>
<p class=MsoNormal><font color="#000000">Write to us on <a href="wa.me/6281200000001">WhatsApp</a>, or read <a href="https://demo.example/promotion">what else there is</a>.</font></p>
<iframe width="560" height="315" src="//films.example/embed/live-tables" allowfullscreen></iframe>`;

/**
 * One sentence runs through two spans with a link between them. The spaces around the link belong
 * to the spans, at the end of one and the start of the other, so code that trims each piece would
 * join the words. The text is put together while the module loads, so `black` has to be declared
 * above it.
 */
export const noticeFromWord = `<p class=MsoNormal><b><span style="${black}">New opening hours of our support</span></b></p>
<p class=MsoNormal><span style="color:black">From the first of the month on we are here from 06:00 to 02:00. </span><span style="color:#222222;background:white">At night the </span><a href="/register"><span style="color:#0563C1">live chat</span></a><span style="color:#222222;background:white"> takes your questions.</span></p>`;

/** Text pasted from an e-mail program. The layout has the width of a desktop e-mail. */
export const letterFromMail = `<div style="background-color:#f4f4f4;min-width:640px"><table width="640" align="center" cellpadding="0" cellspacing="0" style="width:640px;background:#ffffff"><tr><td style="padding:16px;width:608px">
<div style="width:600px"><p style="color:#333333;font-family:Arial">Dear player,</p>
<p style="font-family:Arial">your account has been with us for a year. As a thank-you a bonus of <b style="color:#c00000">IDR 100,000</b> waits for you until Sunday; it has to be played for five times.</p>
<p><a href="www.demo.example/promotion" style="color:#0000ee">Get it here</a></p></div></td></tr></table></div>`;
