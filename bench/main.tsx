// Empty React page. `npm run bench` compares the client's startup with the startup of this page.
import { StrictMode, useEffect } from "react";
import { createRoot } from "react-dom/client";

function EmptyPage() {
  // Sets the mark "usable" after the first paint, as the client does.
  useEffect(() => {
    requestAnimationFrame(() => setTimeout(() => performance.mark("usable")));
  }, []);
  return <p>Nothing here</p>;
}

createRoot(document.getElementById("root") as HTMLElement).render(
  <StrictMode>
    <EmptyPage />
  </StrictMode>,
);
